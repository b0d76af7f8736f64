#include "battle/flow/BattleInput.h"

#include <gtest/gtest.h>

using namespace ziz::Battle;
using platform::InputKind;

TEST(BattleInput, SendsTheUnitWhereTheFirstFingerTouchesTheField)
{
    BattleInput input;
    input.groundBelow = [](glm::vec2 point) { return point.y < 500 ? std::optional(glm::vec3(point.x, 0, point.y)) : std::nullopt; };
    input.isOverHud = [](glm::vec2 point) { return point.x < 100; };
    auto touch = [&](InputKind kind, glm::vec2 at, int finger = 0) {
        platform::InputEvent const event{.kind = kind, .pointer = finger, .position = at};
        input.Update({&event, 1}, 1000);
        return input.TappedPlace();
    };

    EXPECT_EQ(touch(InputKind::PointerDown, {200, 300}), glm::vec3(200, 0, 300));
    EXPECT_EQ(touch(InputKind::PointerMove, {210, 300}), std::nullopt);
    EXPECT_EQ(touch(InputKind::PointerDown, {300, 300}, 1), std::nullopt);
    EXPECT_EQ(input.AimedPlace(), glm::vec3(210, 0, 300));
    touch(InputKind::PointerMove, {210, 600});
    EXPECT_EQ(input.AimedPlace(), glm::vec3(210, 0, 300)) << "above the horizon the last place stays";
    touch(InputKind::PointerUp, {210, 600});
    EXPECT_EQ(input.AimedPlace(), std::nullopt);
    EXPECT_EQ(touch(InputKind::PointerDown, {50, 300}), std::nullopt);
    EXPECT_EQ(input.TappedPlace(true), glm::vec3(50, 0, 300));
}

TEST(BattleInput, AimsByTheFirstFingerThatTouchesFromThenOn)
{
    BattleInput input;
    input.groundBelow = [](glm::vec2 point) { return glm::vec3(point.x, 0, point.y); };
    auto const touch = [&](std::vector<platform::InputEvent> events) { input.Update(events, 1000); };
    touch({{.kind = InputKind::PointerDown, .pointer = 0, .position = {100, 100}}});
    input.StartAim();
    touch({{.kind = InputKind::PointerMove, .pointer = 0, .position = {120, 100}}});
    EXPECT_FALSE(input.IsAiming()) << "this one holds the stick";

    touch({{.kind = InputKind::PointerDown, .pointer = 1, .position = {700, 300}}});
    touch({{.kind = InputKind::PointerUp, .pointer = 0, .position = {120, 100}}, {.kind = InputKind::PointerMove, .pointer = 1, .position = {720, 310}}});
    EXPECT_EQ(input.AimedPlace(), glm::vec3(720, 0, 310));
    touch({{.kind = InputKind::PointerUp, .pointer = 1, .position = {730, 320}}});
    EXPECT_FALSE(input.IsAiming());
    EXPECT_EQ(input.AimPoint(), glm::vec2(730, 320));

    touch({{.kind = InputKind::PointerDown, .position = {400, 50}}, {.kind = InputKind::PointerUp, .position = {400, 50}}});
    EXPECT_EQ(input.AimedPlace(), glm::vec3(400, 0, 50)) << "a tap within one frame counts";
    EXPECT_EQ(input.TappedPlace(), glm::vec3(400, 0, 50));
    touch({});
    EXPECT_FALSE(input.IsAiming() || input.TappedPlace());
}

TEST(BattleInput, HasAStickInEachHalf)
{
    BattleInput input;
    input.isStickMode = true;
    input.deadZone = 10;
    input.cameraHeading = [] { return 90.0f; };
    platform::InputEvent const events[] = {{.kind = InputKind::PointerDown, .pointer = 0, .position = {800, 100}},
                                           {.kind = InputKind::PointerDown, .pointer = 1, .position = {200, 100}},
                                           {.kind = InputKind::PointerDown, .pointer = 2, .position = {300, 100}},
                                           {.kind = InputKind::PointerMove, .pointer = 0, .position = {790, 130}},
                                           {.kind = InputKind::PointerMove, .pointer = 1, .position = {200, 108}}};
    input.Update(events, 1000);
    EXPECT_EQ(input.LookOffset(), glm::vec2(-10, 30));
    EXPECT_EQ(input.MoveDirection(), glm::vec3(0));

    platform::InputEvent const push{.kind = InputKind::PointerMove, .pointer = 1, .position = {200, 150}};
    input.Update({&push, 1}, 1000);
    EXPECT_NEAR(input.MoveDirection()->x, 1, 1e-5f);  // up on the screen is ahead of the camera, which looks to the right

    platform::InputEvent const lift{.kind = InputKind::PointerUp, .pointer = 1, .position = {200, 150}};
    input.Update({&lift, 1}, 1000);
    EXPECT_EQ(input.MoveDirection(), std::nullopt);

    input.isOverHud = [](glm::vec2 point) { return point.x < 100; };
    platform::InputEvent const fromButton[] = {{.kind = InputKind::PointerDown, .pointer = 1, .position = {50, 100}},
                                               {.kind = InputKind::PointerMove, .pointer = 1, .position = {300, 100}}};
    input.Update(fromButton, 1000);
    EXPECT_EQ(input.MoveDirection(), std::nullopt) << "who has touched a button doesn't steer";
}
