#pragma once

#include <memory>
#include <string>

namespace Dromel::AD {

class AdPicture;

/// The place of an advert. The phone gets it as a decimal text.
enum class ADType : int { None = 0, Food = 1001, Interstitial = 1002 };

/// One native advert, as `BaseADManager` keeps it.
struct ADData {
    std::string id; // goes back to the phone with each report
    ADType typeTag = ADType::None;
    std::string content;
    std::string url;    // of the icon
    std::string bigUrl; // of the large picture
    std::string btnText;
    std::string iconName; // the title
    std::string type;     // see `IsDetailsAd`
    bool isShow = false;  // the show was reported
    bool isClick = false; // the click was reported
    std::shared_ptr<AdPicture> texture;
    bool isBigAD = false;
};

/// An advert either leads to details or offers a download.
inline bool IsDetailsAd(const std::string& type) { return type == "1"; }
inline const char* CaptionOfAd(const std::string& type) { return IsDetailsAd(type) ? "查看详情" : "点击下载"; }

}
