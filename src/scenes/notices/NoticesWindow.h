#pragma once

#include "app/window/GeneralWindow.h"
#include "data/system/Notices.h"
#include "platform/ui/Toggle.h"
#include "ui/Banners.h"
#include "ui/kit/RowList.h"
#include "ui/page/PageView.h"

namespace ziz {

class NoticeRow : public Component
{
public:
    void Show(NoticeInfo const* wanted);

    Event<NoticeInfo const&> onChosen;

private:
    void OnWake() override;
    Task<> LoadPicture(std::string path);
    void ShowPicture(std::shared_ptr<Sprite const> picture);
    bool HasTwoLines() const;

    NoticeInfo const* notice = nullptr;
    Ref<Image> topicImage, topicTagImage;
    Ref<Text> topicText, lastUpdateText;

    FIELDS(NoticeRow, topicImage, topicTagImage, topicText, lastUpdateText)
};

/// What the operator tells. A touch opens the page of a notice.
class NoticesWindow : public GeneralWindow
{
public:
    void Prepare();
    /// From a page back to the list first.
    bool PushTargetButtonByBackKey() override;

private:
    /// Closes itself if the player gives up waiting for the server.
    Task<> Load() override;
    void ShowCategory(NoticeCategory category);
    /// Once it is there.
    Task<> OpenPage(std::string name);
    void ClosePage();

    Notices::List pickups;
    Ref<SceneObject> topView, emptyText, pageView;
    Ref<Toggle> allButton, eventButton, updateButton, announceButton;
    Ref<Banners> bannerView;
    Ref<RowList<NoticeRow>> topics;
    Ref<ScrollRect> topicListView;
    Ref<PageView> page;
    Ref<Button> backButton;

    FIELDS(NoticesWindow, topView, emptyText, pageView, allButton, eventButton, updateButton, announceButton, bannerView, topics, topicListView, page,
           backButton)
};

}
