#include "app/window/CannedWindows.h"

#include "app/scene/SceneManager.h"
#include "data/system/SystemModel.h"
#include "master/shop/Gacha.h"
#include "platform/Utf8.h"
#include "utility/Scenes.h"
#include "utility/Text.h"

namespace ziz {

namespace {

ButtonText const ok{WindowResult::Ok, "OK"}, close{WindowResult::Ok, "閉じる"};

/// The word in Chinese letters at the end of a text.
std::string_view LastWord(std::string_view text)
{
    constexpr auto isIdeograph = [](char32_t letter) { return letter >= 0x4E00 && letter <= 0x9FFF; };
    size_t begin = 0;
    for (size_t at = 0; at < text.size();)
        if (!isIdeograph(NextCharacter(text, at)))
            begin = at;
    return text.substr(begin);
}

/// What the player does who says yes: "撤退する" to "本当に撤退しますか？", whatever follows. Nothing for other questions.
std::string VerbOf(std::string_view question)
{
    constexpr std::pair<std::string_view, std::string_view> verbs[] = {{"外しますか", "外す"}, {"消しますか", "消す"}, {"戻しますか", "戻す"}, {"前借りしますか", "前借りする"}};
    constexpr std::pair<std::string_view, std::string_view> endings[] = {{"させますか", "させる"}, {"しますか", "する"}};
    for (std::string_view const mark : {"？", "?"})
        question = question.substr(0, question.rfind(mark));
    for (auto const& [asked, verb] : verbs)
        if (question.ends_with(asked))
            return std::string(verb);
    for (auto const& [asked, ending] : endings)
        if (question.ends_with(asked))
            if (auto const word = LastWord(question.substr(0, question.size() - asked.size())); !word.empty())
                return fmt::format("{}{}", word, ending);
    return {};
}

ButtonTexts AnswersTo(std::string_view question)
{
    constexpr std::string_view leaving[] = {"撤退する", "退却させる", "終了する", "移動する"};
    auto verb = VerbOf(question);
    if (verb.empty())
        return {{WindowResult::Cancel, "やめる"}, ok};
    bool const isLeaving = std::ranges::count(leaving, verb) > 0;
    return {{WindowResult::Cancel, isLeaving ? "戻る" : "やめる"}, {WindowResult::Ok, std::move(verb)}};
}

void SetTags(Text& text, bool wanted)
{
    auto style = text.Style();
    style.tags = wanted;
    text.SetStyle(style);
}

}

void AttentionMessageType1Window::Prepare(std::string text)
{
    showSeType = SEType::Warning;
    Fill("お知らせ", std::move(text), {close});
}

void AttentionMessageType2Window::Prepare(std::string text)
{
    showSeType = SEType::Warning;
    auto const answers = AnswersTo(text);
    Fill("注意", std::move(text), answers);
}

void AttentionMessageType3Window::Prepare(std::string text, bool mayIgnore, SEType sound)
{
    showSeType = SEType::Warning;  // for the face beside it
    mayLeave = mayIgnore;
    ButtonTexts answers{{WindowResult::Cancel, "破棄する"}, {WindowResult::Ok, "再開する"}};
    if (mayLeave)
        answers.insert(answers.begin(), {WindowResult::Ignore, "あとで決める"});
    Fill("注意", std::move(text), answers);
    showSeType = sound;
}

bool AttentionMessageType3Window::PushTargetButtonByBackKey()
{
    if (!OperationPermit() || !mayLeave)
        return false;
    Press(WindowResult::Ignore);
    return true;
}

void MaintenanceWindow::Prepare(std::string text)
{
    showSeType = SEType::Warning;
    Fill("メンテナンス", std::move(text), {ok});
}

void ConfirmWindow::Prepare(std::string text, std::string titleText, bool supportRichText)
{
    SetTags(*message, supportRichText);
    auto const answers = AnswersTo(text);
    Fill(titleText, std::move(text), answers);
}

void ConfirmWindowOk::Prepare(std::string text, std::string titleText, bool supportRichText)
{
    SetTags(*message, supportRichText);
    Fill(titleText, std::move(text), {close});
}

void GeneralPurposeWindow::Prepare(std::string text, std::vector<std::string> labels)
{
    ButtonTexts texts;
    for (size_t i = 0; i < std::min<size_t>(labels.size(), 2); ++i)
        texts.insert(texts.begin(), {i == 0 ? WindowResult::Ok : WindowResult::Cancel, labels[i]});
    Fill("確認", std::move(text), texts.empty() ? ButtonTexts{ok} : texts);
}

void DataUpdateMsgWindow::Prepare(std::string reason, int64_t size)
{
    if (reason.empty())
        reason = "新しいデータをダウンロードします。\nよろしいですか？";
    Fill("データの更新", fmt::format("<size=72><color=lamp>{}</color></size>\n{}", CalcSize(size), reason),
         {{WindowResult::Cancel, "あとで"}, {WindowResult::Ok, "ダウンロード"}});
    ShowNote("無線LANの利用をおすすめします。");
}

std::string DataUpdateMsgWindow::CalcSize(int64_t size)
{
    constexpr int64_t kilo = 1024, mega = kilo * kilo, giga = kilo * mega;
    if (size < kilo)
        return fmt::format("{}B", size);
    if (size < mega)
        return fmt::format("{}KB", size / kilo);
    if (size < giga)
        return fmt::format("{}MB", size / mega);
    return fmt::format("{}.{}GB", size / giga, size / mega % kilo * 10 / kilo);
}

/// The player need not fear for what he has drawn.
static std::string_view WhatBecameOfTheDraw()
{
    auto const& system = SystemModel::Instance();
    auto const* gacha = system.isGachaDrawComplete ? Master::GachaMaster::GetById(system.lastestDrawnGachaId) : nullptr;
    if (!gacha)
        return {};
    return gacha->billingType == GachaBillingType::ZUR
        ? "獲得結果については、反映されておりますので、お手元の機体をご確認ください。"
        : "召集の結果については、反映されておりますので、お手元の操縦士をご確認ください。";
}

/// A draw must be brought to its end: its screens offer no way to the title.
void NetworkErrorReconnectWindow::Prepare()
{
    showSeType = SEType::Warning;
    ButtonTexts texts{{WindowResult::ReturnTitle, "タイトルへ"}, {WindowResult::Retry, "再接続"}};
    std::string text = "通信に失敗しました。\n通信環境をご確認のうえ、\n再接続してください。";
    constexpr Scenes ofDraws[] = {Scenes::Gacha_Gacha, Scenes::Gacha_GachaDirection, Scenes::Gacha_GachaResult};
    auto const* screen = SceneManager::Instance().Current();
    if (screen && std::ranges::count(ofDraws, screen->Identifier()) > 0)
    {
        texts.erase(texts.begin());
        if (auto const result = WhatBecameOfTheDraw(); !result.empty())
            text = result;
    }
    Fill("通信エラー", std::move(text), texts);
}

void MomentaryMessageWindow::Prepare(std::string text, int value)
{
    showSeType = SEType::None;
    result.value = value;
    message->SetText(std::move(text));
}

Task<> MomentaryMessageWindow::CloseLater()
{
    constexpr double soundTime = 0.1;
    co_await RealSeconds(soundTime);
    SoundUtility::PlaySE(SEType::PurchaseCompleted);
    co_await RealSeconds(autoCloseTime - soundTime);
    Press(WindowResult::Ok);
}

void PlayerInputWindow::Prepare(std::string text, int limit, std::string initialText, std::string noteText)
{
    textLimit = limit;
    message->SetText(std::move(text));
    field->SetTextWithoutNotify(initialText);
    note->SetActive(!noteText.empty());
    note->SetText(std::move(noteText));
    AddButtons(*buttons, AnswersTo({}));
    field->onValueChanged.Subscribe(*this, [this](std::string const&) { ShowCount(); });
    ShowCount();
}

void PlayerInputWindow::ShowCount()
{
    int const typed = int(Utf16Length(field->GetText()));
    counter->SetText(fmt::format("{}/{}", typed, textLimit));
    counter->SetColor(ParseColor(typed > textLimit ? "loss" : "mist").value());
}

void PlayerInputWindow::OnPressed(WindowResult code)
{
    auto const& typed = field->GetText();
    result = {typed, int(Utf16Length(typed)) <= textLimit};
    GeneralWindow::OnPressed(code);
}

}
