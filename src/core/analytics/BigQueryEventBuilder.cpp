/*
 * Stamps the event through its tracker before turning the data into text, so that the text
 * includes the stamps.
 */
#include "core/analytics/BigQueryEventBuilder.h"

#include "core/analytics/BigQueryTracker.h"

namespace Brenvik {

bool BigQueryEventBuilder::Add() {
    tracker.ConfigureBuilder(*this);
    tracker.AddEvent(data.ToQuotedText());
    return true;
}

bool BigQueryEventBuilder::AddAndSend() {
    bool added = Add();
    if (added) tracker.SendEventsToBackend(true, true);
    return added;
}

}
