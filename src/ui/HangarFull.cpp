#include "ui/HangarFull.h"

#include "app/scene/Ways.h"
#include "app/scene/argument/RecycleSceneArgument.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

namespace {

struct FullStore
{
    ItemContainerType type;
    size_t count;
    int limit;
};

std::optional<FullStore> FindFullStore()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const& status = runtime.userStatus;
    FullStore const stores[] = {{ItemContainerType::Zur, runtime.zurs.size(), status->inventoryZurMax},
                                {ItemContainerType::Weapon, runtime.weapons.size(), status->inventoryWeaponMax}};
    auto const found = std::ranges::find_if(stores, [](FullStore const& store) { return int(store.count) >= store.limit; });
    return found == std::end(stores) ? std::nullopt : std::optional(*found);
}

class PossessionOverDialog : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/HangarFull";

    void Prepare(FullStore store)
    {
        showSeType = SEType::Warning;
        bool const isZur = store.type == ItemContainerType::Zur;
        nowPossession->SetText(std::to_string(store.count));
        limit->SetText(fmt::format("/{}", store.limit));
        mainText->SetText(fmt::format("{}格納庫に空きがないため出撃できません。\n空きを作成してください。", isZur ? "機体" : "兵装"));
        decompositionButton->SetActive(isZur);
        sellButton->SetActive(!isZur);
        OnShopOpen->onClick.Subscribe(*this, [this] { OpenShop(); });
        decompositionButton->onClick.Subscribe(*this, [this] { OpenZurs(); });
        sellButton->onClick.Subscribe(*this, [this] { OpenRecycling(); });
    }

private:
    void OpenShop()
    {
        Press(WindowResult::Cancel);
        Ways::Shop(ShopTabType::Utility);
    }

    void OpenZurs()
    {
        ZurListSceneArgument argument;
        argument.transitionType = ZurListTransitionType::FromStageSelect;
        argument.startDisassembly = true;
        Leave(std::move(argument));
    }

    void OpenRecycling() { Leave(RecycleSceneArgument()); }

    template <class TArgument>
    void Leave(TArgument argument)
    {
        Press(WindowResult::Cancel);
        SceneManager::OpenAbove(std::move(argument));
    }

    Ref<Text> nowPossession, limit, mainText;
    Ref<Button> OnShopOpen, decompositionButton, sellButton;

    FIELDS(PossessionOverDialog, nowPossession, limit, mainText, OnShopOpen, decompositionButton, sellButton)
};
CONTENT_COMPONENT(PossessionOverDialog)

}

Task<bool> HasRoomInHangar()
{
    auto const full = FindFullStore();
    if (!full)
        co_return true;
    co_await DialogManager::Open<PossessionOverDialog>(*full);
    co_return false;
}

}
