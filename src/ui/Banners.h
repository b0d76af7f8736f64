#pragma once

#include "framework/assets/ExternalResources.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"

namespace ziz {

/// Several pictures in one place, one after the other and round again. They turn by themselves and follow the finger.
class Banners : public Widget, public DragHandler
{
public:
    using Source = Task<std::shared_ptr<Sprite const>> (*)(std::string path);

    /// By their paths. Without any there is nothing to see.
    void Show(std::vector<std::string> const& paths, Source source = &ExternalResources::LoadAsset<Sprite>);

    /// The player touched the one with this index.
    Event<size_t> onChosen;

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    struct Banner
    {
        std::string path;
        std::shared_ptr<Sprite const> picture;
    };

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { pages->SetActive(false); }
    Task<> TurnByItself();
    Task<> Load(Source source, std::string path);
    void Turn(int by);
    size_t At(int by) const { return (shown + banners.size() + size_t(by)) % banners.size(); }
    /// So many widths aside of its place, with a neighbour in the gap.
    void Place(float wanted);
    void Put(Image& image, size_t index, float aside) const;
    void ShowPages();

    std::vector<Banner> banners;
    size_t shown = 0;
    float offset = 0;
    double turnedAt = 0;
    bool isHeld = false;
    Tween gliding;

    Ref<Button> button;
    Ref<Image> picture, neighbour;
    Ref<SceneObject> pages;  ///< its child is the dot that there is for each

    FIELDS(Banners, button, picture, neighbour, pages)
};

}
