// Lights one control of whatever is shown and darkens the rest, which then can't be touched.
#pragma once

#include "platform/Event.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/ScrollRect.h"
#include "platform/ui/Text.h"

namespace ziz {

class Spotlight : public Component
{
public:
    /// On a canvas of its own, in front of screens and windows.
    static Spotlight& Open();

    /// The operator says `words` beside it. Without any, nothing is darkened: there is something to read.
    /// What is only to be looked at can't be touched either.
    void Light(RectTransform& control, std::string words, bool isToLookAt);
    /// Another control that can be touched until then: it stands in front of the dark.
    void LightToo(SceneObject& control);
    void Release();
    /// False as soon as the control has gone, or can't be pressed any more.
    bool IsLit() const;
    RectTransform* Lit() const { return control.Get(); }
    /// What is lit has been pressed, or looked at.
    Event<> onTouched;

    /// The first control below `top` that can be touched now. Each part of the path names an object anywhere below the one
    /// before, or says what is written on it: "places/emptyCharacterButton", "kinds/外伝". `*` is whatever can be pressed.
    RectTransform* Find(SceneObject const& top, std::string_view path) const;

private:
    void OnWake() override;
    /// The control may still move.
    void OnLateUpdate() override;

    bool IsFree(SceneObject const& control) const;
    void Darken(Rect const& lit);
    void Point(Rect const& lit);
    void MakeRoom(Rect const& lit);
    Rect AreaOf(RectTransform const& rect) const;

    struct Lifted
    {
        Ref<Canvas> canvas;
        bool hadOrder;
        int order;
    };

    Ref<RectTransform> control;
    Ref<Component> steady;                 ///< keeps it in its place
    Ref<ScrollRect> list;                  ///< that it stands in
    std::vector<Lifted> others;
    double since = 0;                      ///< when it was lit

    std::vector<Ref<RectTransform>> dark;  ///< at the left, at the right, above and below
    Ref<RectTransform> frame, finger, person, bubble;
    Ref<SceneObject> guide, tail;          ///< the operator, and what ties her words to her
    Ref<SceneObject> glass;                ///< in front of what is only to be looked at
    Ref<Text> text;

    FIELDS(Spotlight, dark, frame, finger, person, bubble, guide, tail, glass, text)
};

}
