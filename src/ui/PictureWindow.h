// A picture as large as the screen: fingers move it, zoom it and turn it, and a touch closes it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"
#include "ui/MultiTouch.h"

namespace ziz {

/// How a picture is shown at first, and how far one may zoom.
struct PictureZoom
{
    float smallest = 1, largest = 1;
    float height = 1080;                   ///< just below the screen's
    float lowered = 0;                     ///< of what is larger than the screen, to begin with the face
};

/// Takes the fingers on a picture. With two of them, or the wheel of a mouse, it grows and shrinks.
class PictureGrip : public Widget, public PressHandler, public ClickHandler, public DragHandler, public WheelHandler
{
public:
    Event<> onTap;

    void Start(PictureZoom const& wanted);
    /// By a quarter, and back.
    void Turn();
    float Scale() const { return Object().transform.localScale.x; }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override { fingers.erase(event.pointer); }
    void OnPointerClick(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent&) override { wasDragged = true; }
    void OnDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;

private:
    void Stand();
    void Move(glm::vec2 from, glm::vec2 to);
    void SetScale(float wanted);
    float Spread() const;

    PictureZoom zoom;
    std::map<int, glm::vec2> fingers;
    float scaleBefore = 1, spreadBefore = 0;   ///< when the second finger came
    bool wasDragged = false;
    bool isTurned = false;
};

class PictureWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "profile/Picture";

    PictureWindow() { showSeType = SEType::Touch; }
    void Prepare(std::string path, PictureZoom zoom);

protected:
    SEType ButtonSE(WindowResult) const override { return SEType::Touch; }

private:
    void OnDisable() override { touch.reset(); }

    std::optional<MultiTouch> touch;
    Ref<Image> picture;
    Ref<PictureGrip> grip;
    Ref<Button> rotateButton;

    FIELDS(PictureWindow, picture, grip, rotateButton)
};

}
