// They ask whether the player uses an item, and how many. What comes of it is the opener's.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/runtime/ItemData.h"
#include "ui/ZizSlider.h"
#include "ui/kit/ItemIcon.h"

namespace ziz {

/// A single one: Ok uses it.
class ItemUseWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "shop/ItemUse";

    void Prepare(std::shared_ptr<data::rt::Item> used);

private:
    void OnUpdate() override;

    DateTime end;
    Ref<Text> title, textGetCount, textDescription, textData;
    Ref<ItemIcon> item;
    Ref<SceneObject> expirationObj;
    Ref<Button> yes;

    FIELDS(ItemUseWindow, title, textGetCount, textDescription, textData, item, expirationObj, yes)
};

/// Several of a kind.
class ItemsUseWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "shop/ItemsUse";

    struct ResultData
    {
        int useAmount = 0;
    };
    ResultData result;

    /// Never more than the player has.
    void Prepare(std::shared_ptr<data::rt::Item> used, int most = std::numeric_limits<int>::max());

private:
    void ShowCount();

    Ref<Text> title, textGetCount, m_UseCount, m_Message;
    Ref<Image> imageItemImage;
    Ref<ZizSlider> m_Slider;

    FIELDS(ItemsUseWindow, title, textGetCount, m_UseCount, m_Message, imageItemImage, m_Slider)
};

}
