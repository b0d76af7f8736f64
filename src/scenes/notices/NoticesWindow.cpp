#include "scenes/notices/NoticesWindow.h"

#include "api/Api.h"
#include "api/NoticeApi.h"
#include "api/NoticeDownloads.h"
#include "app/cover/LoadingIcon.h"
#include "data/system/ServerClock.h"
#include "framework/application/BlockInput.h"

namespace ziz {

namespace {

constexpr float lineHeight = 50;  ///< of a title

struct Tag
{
    std::string_view text, color;
};

/// Of a topic type. Nothing for those that have none.
Tag TagOf(TopicType topic)
{
    switch (topic)
    {
    case TopicType::Maintenance: return {"メンテナンス", "#CE77FF"};
    case TopicType::Problem: return {"不具合", "#B2A000"};
    case TopicType::Important: return {"重要", "#BF2121"};
    case TopicType::Event: return {"イベント", "#518FDF"};
    case TopicType::Update: return {"アップデート", "#38B17D"};
    case TopicType::Campaign: return {"キャンペーン", "#FF9100"};
    case TopicType::Other: return {"その他", "#2B2B2B"};
    default: return {};
    }
}

}

void NoticeRow::OnWake()
{
    Object().Get<Button>()->onClick.Subscribe(*this, [this] { onChosen.Send(*notice); });
}

void NoticeRow::Show(NoticeInfo const* wanted)
{
    notice = wanted;
    topicText->SetText(notice->title);
    topicText->rect.SetHeight(HasTwoLines() ? 2 * lineHeight : lineHeight);
    lastUpdateText->SetText(FormatDate(notice->lastUpdate, "%Y/%m/%d %H:%M"));

    auto const [text, color] = TagOf(notice->topicType);
    topicTagImage->SetActive(!text.empty());
    if (!text.empty())
    {
        topicTagImage->SetColor(ParseColor(color).value());
        topicTagImage->Object().GetInChildren<Text>(true)->SetText(std::string(text));
    }

    ShowPicture(nullptr);
    if (!notice->topicImagePath.empty())
        LoadPicture("Image/Topic/" + notice->topicImagePath).EndWith(Token()).Forget();
}

Task<> NoticeRow::LoadPicture(std::string path)
{
    auto const* loadedFor = notice;
    auto const picture = co_await NoticeDownloads::LoadPicture(std::move(path));
    if (notice == loadedFor)
        ShowPicture(picture);
}

bool NoticeRow::HasTwoLines() const { return notice->title.find('\n') < notice->title.find_last_not_of("\r\n"); }

/// There is no room kept for none.
void NoticeRow::ShowPicture(std::shared_ptr<Sprite const> picture)
{
    constexpr float pictureHeight = 190, height = 148;
    topicImage->SetActive(picture != nullptr);
    Object().transform.rect->SetHeight(picture ? pictureHeight : HasTwoLines() ? height + lineHeight : height);
    topicImage->SetSprite(std::move(picture));
}

void NoticesWindow::Prepare()
{
    pageView->SetActive(false);
    topView->SetActive(false);
    backButton->onClick.Subscribe(*this, [this] { ClosePage(); });
    topics->onNewRow = [this](NoticeRow& row) {
        row.onChosen.Subscribe(*this, [this](NoticeInfo const& notice) { OpenPage(notice.contentUrl).EndWith(Token()).Forget(); });
    };
    std::pair<Ref<Toggle>, NoticeCategory> const tabs[] = {{allButton, NoticeCategory::All}, {eventButton, NoticeCategory::Event},
                                                           {updateButton, NoticeCategory::Update}, {announceButton, NoticeCategory::Announce}};
    for (auto const& [tab, category] : tabs)
        tab->onValueChanged.Subscribe(*this, [this, category](bool isOn) {
            if (isOn)
                ShowCategory(category);
        });
    bannerView->onChosen.Subscribe(*this, [this](size_t index) {
        Log("{}", pickups[index]->title);
        OpenPage(pickups[index]->contentUrl).EndWith(Token()).Forget();
    });
}

Task<> NoticesWindow::Load()
{
    auto const told = co_await Api<NoticeApi>().InformationInfo();
    if (!told)
    {
        Close();
        co_return;
    }
    topView->SetActive(true);
    pickups = Notices::Instance().Pickups(ServerClock::NetworkDate());
    std::erase_if(pickups, [](auto const* notice) { return notice->pickupImagePath.empty(); });
    std::vector<std::string> pictures;
    for (auto const* notice : pickups)
        pictures.push_back("Image/Banner/" + notice->pickupImagePath);
    bannerView->Show(pictures, &NoticeDownloads::LoadPicture);
    ShowCategory(NoticeCategory::All);
}

void NoticesWindow::ShowCategory(NoticeCategory category)
{
    auto const shown = Notices::Instance().Topics(category, ServerClock::NetworkDate());
    topics->Show(shown);
    topicListView->SetVerticalPosition(1);
    emptyText->SetActive(shown.empty());
    bannerView->SetActive(category == NoticeCategory::All && !pickups.empty());
}

Task<> NoticesWindow::OpenPage(std::string name)
{
    Modules::BlockInput block;
    bool const isThere = co_await WithLoadingIcon(page->Load(std::move(name)));
    if (!isThere)
        co_return;
    topView->SetActive(false);
    pageView->SetActive(true);
}

void NoticesWindow::ClosePage()
{
    pageView->SetActive(false);
    topView->SetActive(true);
}

bool NoticesWindow::PushTargetButtonByBackKey()
{
    if (!pageView->IsActiveSelf())
        return GeneralWindow::PushTargetButtonByBackKey();
    ClosePage();
    return true;
}

}
