#pragma once

#include <functional>
#include <memory>

#include "core/analytics/BigQueryEventBuilder.h"

namespace Brenvik::Velmora {

/// An event that can be held back: with a handler, `Add` gives it to that instead of the tracker. It keeps the time at
/// which it was first stamped.
class VqBigQueryEventBuilder : public BigQueryEventBuilder,
                               public std::enable_shared_from_this<VqBigQueryEventBuilder> {
public:
    using Handler = std::function<void(const std::shared_ptr<VqBigQueryEventBuilder>&)>;

    Handler bqAddCustomHandler;

    VqBigQueryEventBuilder(BigQueryTracker& tracker, Handler handler)
        : BigQueryEventBuilder(tracker), bqAddCustomHandler(std::move(handler)) {}

    bool Add() override {
        if (!bqAddCustomHandler) return BigQueryEventBuilder::Add();
        bqAddCustomHandler(shared_from_this());
        return true;
    }
    BigQueryEventBuilder& SetTime(int64_t timestamp) override {
        return Data()["rts"].AsInt64() == 0 ? BigQueryEventBuilder::SetTime(timestamp) : *this;
    }
};

}
