// A picture as large as the screen: fingers move it, zoom it and turn it, and a touch closes it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"
#include "ui/MultiTouch.h"

namespace ziz {

/// How far one may zoom: pilots are drawn larger than the screen, machines smaller.
struct PictureZoom
{
    float smallest = 1, largest = 1;
};

/// Takes the fingers on a picture. With two of them, or the wheel of a mouse, it grows and shrinks.
class PictureGrip : public Widget, public PressHandler, public ClickHandler, public DragHandler, public WheelHandler
{
public:
    PictureZoom zoom;
    Event<> onTap;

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
    void Move(glm::vec2 from, glm::vec2 to);
    void SetScale(float wanted);
    float Spread() const;

    std::map<int, glm::vec2> fingers;
    bool wasDragged = false;
    bool isTurned = false;
};

class PictureWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "profile/Picture";

    void Prepare(std::string path, PictureZoom zoom);

private:
    void OnDisable() override { touch.reset(); }

    std::optional<MultiTouch> touch;
    Ref<Image> picture;
    Ref<PictureGrip> grip;
    Ref<Button> rotateButton;

    FIELDS(PictureWindow, picture, grip, rotateButton)
};

}
