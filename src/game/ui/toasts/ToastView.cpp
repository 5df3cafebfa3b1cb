/*
 * Fills in a toast's localized text and starts the movement of its plate, whose completion
 * destroys the whole toast.
 */
#include "game/ui/toasts/ToastView.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/platform/localization/LocalizationArguments.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr float RiseHeight = 50;
constexpr double RiseTime = 1; // seconds

} // namespace

void ToastView::List(Members& m) { m("toastText", toastText)("plate", plate); }

void ToastView::SetupToast(const std::string& key, const std::vector<std::string>& tokens) {
	Localizer::ApplyLocalization(toastText, LocalizationArguments(key, {tokens.begin(), tokens.end()}));
	// This movement is also the toast's lifetime: a change of RiseTime changes how long the text
	// can be read. Only the plate moves, but the object that holds this component is destroyed.
	MoveAnchoredTo(*plate->transform().rectangle(), Axis::Y, RiseHeight, RiseTime)
		.WhenCompleted([toast = Ref<Object>(&object())] { toast->Destroy(); });
}

} // namespace critters
