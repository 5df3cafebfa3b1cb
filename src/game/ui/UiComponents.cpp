#include "game/ui/controllers/DummyViewController.h"
#include "game/ui/controllers/UIParent.h"
#include "game/ui/effects/FloatingAnimation.h"
#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/effects/SyncBounceMotionController.h"
#include "game/ui/effects/TapVFX.h"
#include "game/ui/popups/GenericViewStackPopupView.h"
#include "game/ui/popups/options/OptionsPopupView.h"
#include "game/ui/popups/stack/GameplayRenderingController.h"
#include "game/ui/popups/stack/PopupContainerView.h"
#include "game/ui/popups/stack/PopupStackView.h"
#include "game/ui/rewards/RewardImage.h"
#include "game/ui/rewards/RewarderView.h"
#include "game/ui/tabs/FluidTabButton.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/toasts/ToastView.h"
#include "game/ui/tooltips/DescriptionTooltipView.h"
#include "game/ui/tooltips/EquipmentSlotWarningTooltip.h"
#include "game/ui/tooltips/GenericButtonTooltip.h"
#include "game/ui/transitions/CloudPopupTransitionView.h"
#include "game/ui/transitions/CloudTransitionView.h"
#include "game/ui/wallet/WalletCell.h"
#include "game/ui/wallet/WalletView.h"
#include "game/ui/widgets/AspectRatioHelper.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/DragEventTrigger.h"
#include "game/ui/widgets/LongPressEventTrigger.h"
#include "game/ui/widgets/ProviderButton.h"
#include "game/ui/widgets/TypeWriterEffect.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterUiComponents() {
	ComponentTypes::Add<AsyncImage>("AsyncImage");
	ComponentTypes::Add<CloudPopupTransitionView>("CloudPopupTransitionView");
	ComponentTypes::Add<CloudTransitionView>("CloudTransitionView");
	ComponentTypes::Add<DescriptionTooltipView>("DescriptionTooltipView");
	ComponentTypes::Add<DragEventTrigger>("DragEventTrigger");
	ComponentTypes::Add<DummyView>("DummyView");
	ComponentTypes::Add<EquipmentSlotWarningTooltip>("EquipmentSlotWarningTooltip");
	ComponentTypes::Add<FloatingAnimation>("FloatingAnimation");
	ComponentTypes::Add<FluidTabButton>("FluidTabButton");
	ComponentTypes::Add<GameplayRenderingController>("GameplayRenderingController");
	ComponentTypes::Add<GenericButtonTooltip>("GenericButtonTooltip");
	ComponentTypes::Add<GenericViewStackPopupView>("GenericViewStackPopupView");
	ComponentTypes::Add<LongPressEventTrigger>("LongPressEventTrigger");
	ComponentTypes::Add<OptionsPopupView>("OptionsPopupView");
	ComponentTypes::Add<PopupContainerView>("PopupContainerView");
	ComponentTypes::Add<PopupStackView>("PopupStackView");
	ComponentTypes::Add<ProviderButton>("ProviderButton");
	ComponentTypes::Add<RewardImage>("RewardImage");
	ComponentTypes::Add<RewarderView>("RewarderView");
	ComponentTypes::Add<ShinyMotionController>("ShinyMotionController");
	ComponentTypes::Add<SyncBounceMotionController>("SyncBounceMotionController");
	ComponentTypes::Add<TabButton>("TabButton");
	ComponentTypes::Add<TapVFX>("TapVFX");
	ComponentTypes::Add<ToastView>("ToastView");
	ComponentTypes::Add<UiButton>("UiButton");
	ComponentTypes::Add<WalletCell>("WalletCell");
	ComponentTypes::Add<WalletView>("WalletView");
	ComponentTypes::Add<UIParent>("UIParent");
	ComponentTypes::Add<AspectRatioHelper>("AspectRatioHelper");
	ComponentTypes::Add<TypeWriterEffect>("TypeWriterEffect");
}

} // namespace critters
