// What was won in a battle comes to light, one after the other.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ActionPartResultItemSceneArgument.h"
#include "framework/effect/AnimationPlayer.h"
#include "platform/ui/ScrollRect.h"
#include "scenes/result/AutoRecycle.h"
#include "scenes/result/Prizes.h"
#include "scenes/simulation/AutoPlayCover.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// An empty place until its prize is shown.
class PrizeIcon : public Component
{
public:
    void Show(Prize const* wanted);

    void Reveal(bool isAtOnce);

private:
    Task<> Appear(std::string state, bool isAtOnce);

    Prize const* prize = nullptr;
    Ref<ItemIcon> item;
    Ref<AnimationPlayer> m_AnimationPlayer;
    Ref<SceneObject> m_SSREffect, recycled, eventPointRate;

    FIELDS(PrizeIcon, item, m_AnimationPlayer, m_SSREffect, recycled, eventPointRate)
};

/// The item that the player collects, and how many of it he has.
class TargetItemView : public Component
{
public:
    void Show();

private:
    Ref<ItemIcon> item;
    Ref<Text> itemName, m_ItemNumText, wanted;
    Ref<Image> fill;

    FIELDS(TargetItemView, item, itemName, m_ItemNumText, wanted, fill)
};

class ItemResultView : public Component
{
public:
    /// A run in the background shows them at once.
    void Prepare(std::vector<Prize> won, bool isAtOnce);
    void Enter();

    Event<> onNext;

private:
    Task<> Reveal();
    Task<> GoOnByItself();
    void GoOn();
    void ScrollTo(size_t prize);

    std::vector<Prize> prizes;
    Task<> revealing;
    bool isHurried = false;

    Ref<ScrollRect> scroll;
    Ref<RowList<PrizeIcon>> items;
    Ref<SceneObject> nothing;
    Ref<TargetItemView> target;
    Ref<Button> m_NextButton;
    Ref<AutoPlayCover> autoPlay;

    FIELDS(ItemResultView, scroll, items, nothing, target, m_NextButton, autoPlay)
};

class ItemResultScene : public SceneBase<ActionPartResultItemSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    /// Also after the show around a new pilot.
    void Enter(bool) override { view->Enter(); }

private:
    Ref<ItemResultView> view;
};

}
