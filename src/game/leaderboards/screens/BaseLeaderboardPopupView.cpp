#include "game/leaderboards/screens/BaseLeaderboardPopupView.h"

#include "game/leaderboards/screens/cards/BaseLeaderboardCardView.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/tabs/TabButton.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// In seconds.
constexpr double FadeTime = 0.1;
constexpr double SpinTime = 1.2;

} // namespace

void BaseLeaderboardPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("cardViewTemplate", cardViewTemplate)("virtualGrid", virtualGrid)("closeButton", closeButton);
	m("selfCard", selfCard)("topAnchor", topAnchor)("bottomAnchor", bottomAnchor);
	m("contentGroup", contentGroup)("loadingGroup", loadingGroup)("spinner", spinner);
	m("notice", notice)("noticeText", noticeText);
	m("serverTabButton", serverTabButton)("globalTabButton", globalTabButton);
}

void BaseLeaderboardPopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	serverTabButton->clicked().Bind(this, [this] { tabSelected.Set(LeaderboardType::Server); });
	globalTabButton->clicked().Bind(this, [this] { tabSelected.Set(LeaderboardType::Global); });
	contentGroup->SetAlpha(0);
	TurnTo(*spinner, {0, 0, -360}, SpinTime, Turn::Full).SetEasing(Easing::Linear).SetLoops(-1);
}

void BaseLeaderboardPopupView::SetTabs(LeaderboardType type) {
	serverTabButton->SetSelected(type == LeaderboardType::Server);
	globalTabButton->SetSelected(type == LeaderboardType::Global);
}

Task<> BaseLeaderboardPopupView::SetLoading(bool loading, CancellationToken cancellation) {
	presentationSequence.Kill();
	presentationSequence = Sequence()
							   .Append(FadeTo(loading ? *contentGroup : *loadingGroup, 0, FadeTime))
							   .Append(FadeTo(loading ? *loadingGroup : *contentGroup, 1, FadeTime));
	return presentationSequence.Wait(cancellation, true);
}

void BaseLeaderboardPopupView::SetNotice(const std::string& key) {
	notice->SetActive(!key.empty());
	if (!key.empty()) Localizer::ApplyLocalization(noticeText, key);
}

} // namespace critters
