#pragma once

namespace Dromel {

/// A record that reads the parameters of one activity.
class IDromelData {
public:
    virtual ~IDromelData() = default;
    virtual void Init() = 0;
    virtual bool DataReady() const = 0;
};

}
