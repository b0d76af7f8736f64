#pragma once

#include "master/text/Banner.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Toggle.h"

namespace ziz {

class BootInformationView : public Component
{
public:
    /// The first advert is there with the screen.
    Task<> Prepare();
    /// Remembers that the player has seen the shown advert, and whether he wants to see it again today.
    void Close();

    /// After the last one.
    Event<> onDone;

private:
    Task<> LoadContentSprite(size_t index);
    void DisplayNextContent();

    Ref<Image> contentImage;
    Ref<Toggle> toggle;
    Ref<Button> button;

    std::vector<Master::AdvertiseRecord const*> adverts;
    std::vector<std::shared_ptr<Sprite const>> pictures;
    size_t nextContentIndex = 0;

    FIELDS(BootInformationView, contentImage, toggle, button)
};

}
