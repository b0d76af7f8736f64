#include "ui/HangarFull.h"

#include "app/scene/Ways.h"
#include "app/scene/argument/RecycleSceneArgument.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

namespace {

struct Store
{
    ItemContainerType type;
    size_t count;
    int limit;
};

Store StoreOf(ItemContainerType type)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const& status = runtime.userStatus;
    return type == ItemContainerType::Zur ? Store{type, runtime.zurs.size(), status->inventoryZurMax}
                                          : Store{type, runtime.weapons.size(), status->inventoryWeaponMax};
}

class PossessionOverDialog : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/HangarFull";

    void Prepare(Store store, std::string refusal, bool endsRepeats)
    {
        showSeType = SEType::Warning;
        bool const isZur = store.type == ItemContainerType::Zur;
        nowPossession->SetText(std::to_string(store.count));
        limit->SetText(fmt::format("/{}", store.limit));
        mainText->SetText(fmt::format("{}格納庫に空きがないため{}\n{}", isZur ? "機体" : "兵装", refusal,
                                      endsRepeats ? "リピート中の自動進軍を終了します。" : "空きを作成してください。"));
        OnShopOpen->SetActive(!endsRepeats);
        decompositionButton->SetActive(!endsRepeats && isZur);
        sellButton->SetActive(!endsRepeats && !isZur);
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

Task<bool> HasRoomFor(ItemContainerType type, std::string refusal)
{
    auto const store = StoreOf(type);
    if (int(store.count) < store.limit)
        co_return true;
    co_await DialogManager::Open<PossessionOverDialog>(store, refusal, false);
    co_return false;
}

Task<> TellRepeatsNeedRoom()
{
    auto const store = StoreOf(ItemContainerType::Weapon);
    std::string const refusal = "出撃できません。";
    co_await DialogManager::Open<PossessionOverDialog>(store, refusal, true);
}

Task<bool> HasRoomInHangar()
{
    for (auto const type : {ItemContainerType::Zur, ItemContainerType::Weapon})
    {
        bool const hasRoom = co_await HasRoomFor(type, "出撃できません。");
        if (!hasRoom)
            co_return false;
    }
    co_return true;
}

}
