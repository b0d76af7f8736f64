// Fragments of pilots become such as stand in for those of any pilot of a rarity.
#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/ScrollRect.h"
#include "platform/ui/Text.h"
#include "ui/Tabs.h"
#include "ui/ZizSlider.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// One kind that can be given, and how much of it the player gives.
struct GivenFragment
{
    int itemId = 0, owned = 0, given = 0;
    int forOne = 1;                  ///< so many make one of those that are wanted
};

class FragmentCell : public Component
{
public:
    void Show(GivenFragment const& fragment);

    Event<int> onChosen;             ///< its item

private:
    void OnWake() override;

    int itemId = 0;
    Ref<Button> button;
    Ref<ItemIcon> item;
    Ref<Text> fragmentName, count;
    Ref<SceneObject> chosen;

    FIELDS(FragmentCell, button, item, fragmentName, count, chosen)
};

/// How many of a kind, by so many as make one.
class FragmentAmountWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/FragmentAmount";

    /// 0 for a target that is seen already.
    void Prepare(GivenFragment fragment, int targetId = 0);

    struct ResultData
    {
        int given = 0;
    };
    ResultData result;

private:
    void ShowAmount();

    GivenFragment shown;
    Ref<Text> title, owned, used;
    Ref<ItemIcon> item, target;
    Ref<SceneObject> wanted;
    Ref<ZizSlider> amount;

    FIELDS(FragmentAmountWindow, title, owned, used, item, target, wanted, amount)
};

/// Ok once the player has asked for some. What he gets is shown when it has come.
class FragmentExchangeWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/ExchangeFragments";

    /// Those of the pilot for whom he needs them are not to be given.
    void Prepare(int targetItemId, int exceptCharacterId);

protected:
    void OnPressed(WindowResult code) override;

private:
    void ShowRarity(Rarity rarity);
    void ShowGain();
    int Gain() const;
    Task<> Choose(int itemId);
    Task<> Exchange();

    int targetId = 0;
    std::vector<GivenFragment> fragments;
    Ref<TabToggleController> rarities;
    Ref<RowList<FragmentCell>> cells;
    Ref<ScrollRect> view;
    Ref<SceneObject> nothing;
    Ref<ItemIcon> target;
    Ref<Text> targetName, gain;

    FIELDS(FragmentExchangeWindow, rarities, cells, view, nothing, target, targetName, gain)
};

/// Which rarity the player wants.
class FragmentTargetWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/FragmentTarget";

    struct ResultData
    {
        Rarity rarity = Rarity::SSR;
    };
    ResultData result;

    void Prepare();

private:
    Ref<Button> ssr, sr, r;

    FIELDS(FragmentTargetWindow, ssr, sr, r)
};

/// From the choice of what is wanted to what has come.
Task<> ExchangeFragments();
/// One pilot's, for general ones of his rarity.
Task<> ExchangeFragment(int itemId);

}
