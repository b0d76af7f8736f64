// The echo of a machine that a skill leaves behind.
#include "battle/BattleContext.h"
#include "battle/units/UnitLook.h"
#include "platform/content/Animator.h"
#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

void UnitLook::LeaveAfterimage(ZURSkillAfterimageParam const& param)
{
    constexpr float Opacity = 0.55f;
    if (!object)
        return;
    auto& echo = (param.isMoveFollow ? *object : *battle.world).AddChild("Afterimage");
    echo.Add<ModelInstance>().SetModel(object->Get<ModelInstance>()->GetModel());
    std::vector<std::pair<std::string_view, std::string_view>> weapons{{"WeaponAttach_R", param.weaponAttach_R}, {"WeaponAttach_L", param.weaponAttach_L},
                                                                       {"Rack_JT_Mount_R", param.rack_JT_Mount_R}, {"Rack_JT_Mount_L", param.rack_JT_Mount_L}};
    std::erase_if(weapons, [](auto const& each) { return each.second.empty(); });
    if (weapons.empty())
        for (auto const& each : held)
            if (each.object && each.object->IsActive())
                weapons.emplace_back(each.object->Parent()->name, each.object->name);
    for (auto const& [node, weapon] : weapons)
        if (auto* hand = echo.FindDeep(node))
            Hang(*hand, weapon).SetActive(true);
    for (auto* part : echo.GetAllInChildren<ModelInstance>(true))
        part->opacity = Opacity;

    echo.transform.SetPosition(object->transform.Position() + object->transform.Rotation() * param.offsetPosition);
    echo.transform.SetRotation(object->transform.Rotation() * glm::angleAxis(glm::radians(param.turn), glm::vec3(0, 1, 0)));
    if (!param.appearEffect.empty())
        battle.effects.Play(param.appearEffect, echo.transform.Position(), {.way = echo.transform.Forward(), .tint = glow});
    auto& animator = echo.Add<Animator>();
    animator.SetController(MotionsOf(stats.model));
    animator.Play(param.state);

    Follow(animator, param);
}

/// It stands still as long as its machine does, and goes once its state has ended.
void UnitLook::Follow(Ref<Animator> echo, ZURSkillAfterimageParam param)
{
    if (!echo)
        return;
    echo->speed = motion.IsFrozen() ? 0 : 1;
    if (echo->NormalizedTime() < 1)
        return battle.timers.After(0, [this, echo, param = std::move(param)]() mutable { Follow(echo, std::move(param)); });

    auto const& place = echo->Object().transform;
    battle.effects.Play(param.disappearEffect, place.Position(), {.way = place.Forward(), .tint = glow});
    battle.timers.After(param.removeTime, [echo] {
        if (echo)
            echo->Object().Destroy();
    });
}

}
