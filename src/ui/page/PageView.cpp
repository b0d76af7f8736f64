#include "ui/page/PageView.h"

#include "api/NoticeDownloads.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/Text.h"
#include "platform/ui/TouchEvents.h"
#include "ui/page/Page.h"
#include "utility/TextEncoding.h"

namespace ziz {

void PageView::OnWake()
{
    looks->SetActive(false);
    auto& column = *scroll->Content().Get<VerticalLayoutGroup>();
    column.spacing = 24;
    column.controlHeight = true;
}

namespace {

/// Of a path that stands on a page.
Task<> ShowPicture(Ref<Image> image, std::string path)
{
    auto const picture = co_await NoticeDownloads::LoadPicture(std::move(path));
    if (!image)
        co_return;
    image->SetSprite(picture);
    image->SetActive(picture != nullptr);
}

}

Task<bool> PageView::Load(std::string name)
{
    ShowLoading();
    if (!IsWebAddress(name))
        name = "Html/" + name;
    folder = name.substr(0, name.rfind('/') + 1);
    auto const loading = NoticeDownloads::Load(std::move(name)).EndWith(Token());
    auto const content = co_await loading;
    co_return ShowFile(content);
}

bool PageView::ShowFile(ByteView content)
{
    auto const html = Encode::ToUtf8(content);
    html.empty() ? ShowFailure() : Show(html);
    return !html.empty();
}

std::string PageView::PathOf(std::string const& picture) const
{
    auto const path = IsWebAddress(picture) ? picture : folder + picture;
    return IsWebAddress(path) ? path : std::filesystem::path(path).lexically_normal().generic_string();
}

void PageView::Show(std::string_view html)
{
    auto& column = scroll->Content();
    while (!column.GetChildren().empty())
        column.GetChildren().back()->DestroyNow();

    for (auto const& block : ReadPage(html))
    {
        auto& shown = Instantiate(*looks->Find(ToString(block.kind)), &column);
        shown.SetActive(true);
        if (block.kind == PagePart::Picture)
            ShowPicture(shown.Get<Image>(), PathOf(block.path)).Forget();
        else
            shown.FindDeep("text")->Get<Text>()->SetText(block.text);
        auto const open = [this, address = block.path](auto const&...) { openLink(address); };
        if (auto* button = shown.Get<Button>())
            button->onClick.Subscribe(*this, open);
        else if (IsWebAddress(block.path))
            shown.Add<TouchEvents>().onClick.Subscribe(*this, open);
        if (auto* label = shown.FindDeep("label"))
            label->Get<Text>()->SetText(block.label);
    }
    scroll->SetVerticalPosition(1);
}

}
