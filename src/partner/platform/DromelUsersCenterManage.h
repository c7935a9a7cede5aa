#pragma once

namespace Dromel {

/// Not built yet: asks the partner for its list of activities.
class DromelUsersCenterManage {
public:
    static DromelUsersCenterManage& Instance() {
        static DromelUsersCenterManage instance;
        return instance;
    }

    void LoadActivityUsersCenter() {}
};

}
