// Values of this build, and switches of the developers' boot menu.
#pragma once

#include "Common.h"

namespace ziz::Config {

inline constexpr std::string_view buildTarget = "Linux";
/// A product's id in the store is this, a dot, and its product id.
inline constexpr std::string_view skuPrifix = "ravozudu";
/// What stores and clouds know the program by.
inline constexpr std::string_view playstoreKey = "qevarro", googleCloud = playstoreKey;

/// Where downloaded content lies.
std::string ContentDir();
std::string MediaDir();
std::string AssetDir();
/// What comes with the program, and what may be deleted at any time.
std::string stremingAssetsUri();
std::string embedAssetDir();
std::string embedMediaDir();
std::string CacheDir();

inline bool ApiBasicAuth = false;
inline std::string ApiBasicAuth_name;
inline std::string ApiBasicAuth_passwd;
inline bool ApiCryptContent = true;  ///< off: a developer can read what goes over the wire
inline bool TutorialSkip = false;
inline bool StoryDictionaryOpen = false;

}
