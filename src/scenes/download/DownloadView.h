#pragma once

#include "framework/movie/MoviePlayer.h"
#include "platform/content/ContentRecord.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/DownloadProgressView.h"

namespace ziz {

/// Who is seen on one of the pictures, and what he says.
struct DownloadWords
{
    std::string who, text;

    FIELDS(DownloadWords, who, text)
};

struct DownloadPictures : ContentRecord<DownloadPictures>
{
    std::vector<DownloadWords> pictures;

    FIELDS(DownloadPictures, pictures)
};

/// Fills the screen during a large download: the opening, then pictures that a touch turns.
class DownloadView : public Component
{
public:
    /// To be called before all else is downloaded, or there is nothing to see meanwhile.
    Task<> FetchIllustrations();
    /// Goes on until the view ends.
    Task<> ShowDownloadingContents();
    void HideProgress() { downloadProgressView->SetActive(false); }

private:
    void OnWake() override;
    Task<> ShowDownloadingIllustration();
    void ShowNextIllustration();
    void ShowWords(DownloadWords const& words);

    Ref<Button> screenButton;
    Ref<SceneObject> illustrationRoot;
    Ref<Image> illustration1Image, illustration2Image, fadeImage;
    Ref<MoviePlayer> movieImage;
    Ref<CanvasGroup> caption;
    Ref<Text> who, words;
    Ref<DownloadProgressView> downloadProgressView;

    std::shared_ptr<DownloadPictures const> known;
    std::vector<Tween> motions;
    int illustIndex = 0;       ///< of the next one
    double nextAt = 0;         ///< when the present one has been seen long enough

    FIELDS(DownloadView, screenButton, illustrationRoot, illustration1Image, illustration2Image, fadeImage, movieImage, caption, who, words,
           downloadProgressView)
};

}
