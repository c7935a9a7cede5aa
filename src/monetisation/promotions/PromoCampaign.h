#pragma once

#include <string>

#include "engine/values/DateTime.h"

namespace Brenvik {

/// What is configured and what is stored of a campaign.
struct PromoRecord {
    std::string id;
    std::string actionUrl;     // opened by a tap
    std::string impressionUrl; // called when it is shown; may be empty
    std::string clickUrl;      // called when it is tapped; may be empty
    std::string previewUrl;    // its picture
    std::string appId;         // an app whose presence ends it; may be empty
    Engine::DateTime firstPresentedToUserTime;
    Engine::TimeSpan validity; // from the first showing
    int impressionLimit = 0;
    int impressions = 0;
    bool wasPresentedToUser = false;
    int sequenceTimeout = 0; // only passed on
    int autoHideTimeout = 0; // seconds until its screen closes by itself; 0: never
};

/// A promotion with one picture, shown a limited number of times within a limited time.
class PromoCampaign : public PromoRecord {
public:
    std::string previewPath;
    bool appInstalled = false;
    bool isPreviewImageCached = false;
    Engine::DateTime lastPreviewImageDownloadTry;

    virtual ~PromoCampaign() = default;

    virtual std::string ToString() const;
    virtual std::string Tag() const = 0;
    /// `cachePath` is the folder of the pictures, with its last "/".
    virtual void Init(const PromoRecord& record, const std::string& cachePath);
    virtual void OnAppResume() { CheckIfAppInstalled(); }
    /// False also for one that was never shown: its time hasn't begun.
    virtual bool Valid() const;

    void CheckIfAppInstalled();
    void WasPresented();
    void OnPreviewImageDownload(bool success);
};

}
