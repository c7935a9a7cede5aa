#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class NewsHelper;

/// The bridge to the phone, which fetches and shows the maker's news.
class NewsPlugin : public Engine::Component {
public:
    Engine::Wired<NewsHelper> promoNewsHelper;

    void InitNews();
    void OpenAutoNews();
    void OpenManualNews();
    void OnBackPressed();

    static void Register();

private:
    // Messages of the phone.
    void SetNewsReady(const std::string& ready);
    void SetNewsPending(const std::string& pending);
    void SetManualNewsReady(const std::string& ready);
    void SetNewsClosed(const std::string& manualNews);
    void UpdateManualNewsButton(const std::string& buttonData);
};

}
