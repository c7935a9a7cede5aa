#pragma once

namespace Dromel {

/// Makes the activity list, the plan offers and their dialogs known to content.
void RegisterPlans();

}
