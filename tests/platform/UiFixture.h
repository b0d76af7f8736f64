// A canvas of 1000 x 600 units, one pixel each, and the fingers that touch it.
#pragma once

#include "platform/Frame.h"
#include "platform/SceneObject.h"
#include "platform/ui/Canvas.h"

#include <gtest/gtest.h>

namespace platform {

struct UiFixture : testing::Test
{
    UiFixture()
    {
        Scheduler::Get().Reopen();
        GetFrame().size = {1000, 600};
        canvas.scaler.mode = ScaleMode::Pixels;
        tree->Wake();
    }
    ~UiFixture() override { Scheduler::Get().Shutdown(); }

    template <class C>
    C& Add(std::string name, Rect const& place, SceneObject* parent = nullptr)
    {
        auto& widget = (parent ? *parent : canvas.Object()).AddChild(std::move(name)).template Add<C>();
        auto& rect = *widget.Object().transform.rect;
        rect.SetAnchors({0, 0});
        rect.SetOffsets(place.min, place.max);
        return widget;
    }

    void Run(std::vector<InputEvent> input = {}, double time = 1.0 / 60)
    {
        GetFrame().input = std::move(input);
        GetFrame().Run(time);
    }

    void Press(glm::vec2 at, int pointer = 0) { Run({{.kind = InputKind::PointerDown, .pointer = pointer, .position = at}}); }
    void Move(glm::vec2 at, int pointer = 0) { Run({{.kind = InputKind::PointerMove, .pointer = pointer, .position = at}}); }
    void Lift(glm::vec2 at, int pointer = 0) { Run({{.kind = InputKind::PointerUp, .pointer = pointer, .position = at}}); }

    /// Not right after another one, which would be the second of two quick touches.
    void Tap(glm::vec2 at)
    {
        Run({}, 0.5);
        Press(at);
        Lift(at);
    }

    Own<SceneTree> tree = Make<SceneTree>("ui");
    Canvas& canvas = tree->Add("canvas").Add<Canvas>();
};

}
