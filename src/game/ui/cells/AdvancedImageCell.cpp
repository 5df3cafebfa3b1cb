#include "game/ui/cells/AdvancedImageCell.h"

#include "game/events/SoundEvents.h"
#include "game/logging/AppLogger.h"
#include "velmora/base/text/Text.h"

namespace critters {

namespace {

void ShowText(Object& container, Label& label, std::string_view text) {
	container.SetActive(!IsBlank(text));
	if (container.isActiveLocally()) label.SetText(text);
}

} // namespace

void AdvancedImageCell::OnCreated() {
	if (pressEventTrigger) pressEventTrigger->onTap().Bind(this, &AdvancedImageCell::Click);
}

void AdvancedImageCell::Setup(const AdvancedImageCellData& data) {
	Setup(data.spriteProvider, data.frameColor, data.innerColor, data.isCharacterImage);
	SetBottomLeftText(data.bottomLeftText);
	SetBottomRightText(data.bottomRightText);
	SetStarsText(data.starsText);
	SetRank(data.rank);
	if (pressEventTrigger) pressEventTrigger->SetEnabled(data.enableInteraction);
}

void AdvancedImageCell::SetBottomLeftText(std::string_view text) {
	ShowText(*bottomLeftLabelContainer, *bottomLeftLabel, text);
}

void AdvancedImageCell::SetBottomRightText(std::string_view text) {
	ShowText(*bottomRightLabelContainer, *bottomRightLabel, text);
}

void AdvancedImageCell::SetStarsText(std::string_view text) {
	ShowText(*starsLabel->object().parent(), *starsLabel, text);
}

// The stars light up from the end of the list.
void AdvancedImageCell::SetRank(std::optional<std::int32_t> rank) {
	rankContainer->SetActive(rank.has_value());
	if (!rank) return;
	int lit = 0;
	for (const auto& star : std::views::reverse(rankStars)) star->object().SetActive(lit++ < *rank);
}

void AdvancedImageCell::SetCollectable(bool isLocked, bool isCollected) {
	if (isLocked && isCollected) return AppLogger::Error("[AdvancedImageCell] Both isCollected and isLocked are true!");
	checkContainer->SetActive(isCollected);
	lockContainer->SetActive(isLocked);
}

void AdvancedImageCell::Click() {
	if (pressed.handlerCount() == 0) return;
	PlayUISoundEvent::Trigger(UiSound::Click);
	TestPress();
}

void AdvancedImageCell::List(Members& m) {
	SimpleImageCell::List(m);
	m("pressEventTrigger", pressEventTrigger);
	m("bottomRightLabelContainer", bottomRightLabelContainer)
		.Required()("bottomRightLabel", bottomRightLabel)
		.Required();
	m("bottomLeftLabelContainer", bottomLeftLabelContainer).Required()("bottomLeftLabel", bottomLeftLabel).Required();
	m("starsLabel", starsLabel).Required()("rankContainer", rankContainer).Required()("rankStars", rankStars);
	m("checkContainer", checkContainer).Required()("lockContainer", lockContainer).Required();
}

void ConsumableCell::List(Members& m) {
	AdvancedImageCell::List(m);
	m("checkmark", checkmark).Required();
}

} // namespace critters
