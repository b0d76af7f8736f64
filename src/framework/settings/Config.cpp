#include "framework/settings/Config.h"

#include "utility/EnginePathUtility.h"

namespace ziz::Config {

std::string ContentDir() { return EnginePathUtility::GetPrivateDataPath() + "/content"; }
std::string MediaDir() { return ContentDir() + "/media"; }
std::string AssetDir() { return ContentDir() + "/assets"; }
std::string stremingAssetsUri() { return EnginePathUtility::StreamingAssetsPath(); }
std::string embedAssetDir() { return stremingAssetsUri() + "/content/assets"; }
std::string embedMediaDir() { return stremingAssetsUri() + "/media"; }
std::string CacheDir() { return EnginePathUtility::TemporaryCachePath(); }

}
