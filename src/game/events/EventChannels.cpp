#include "game/events/EventChannels.h"

#include "game/events/AppStateChangedEvent.h"
#include "game/events/BossBattleEvents.h"
#include "game/events/DungeonVictoryEvent.h"
#include "game/events/GameRestartEvent.h"
#include "game/events/PopupEvents.h"
#include "game/events/QuestEvents.h"
#include "game/events/SkillPerformedEvent.h"
#include "game/events/SoundEvents.h"
#include "game/events/ViewControllerLeakCheckEvent.h"

namespace critters {

void EventChannels::Reset(bool quitting) {
	GameRestartEvent::Dispose();
	PlayUISoundEvent::Dispose();
	PlayGameplaySoundEvent::Dispose();
	PlaySkillSoundEvent::Dispose();
	AudioSettingsChangedEvent::Dispose();
	PopupOpenedEvent::Dispose();
	PopupClosedEvent::Dispose();
	AllPopupsClosedEvent::Dispose();
	CloseAllPopupsEventRequest::Dispose();
	AppStateChangedEvent::Dispose();
	QuestEvents::Dispose();
	BossBattleEvents::Dispose();
	SkillPerformedEvent::Dispose();
	DungeonVictoryEvent::Dispose();
	if (quitting) return;
	ViewControllerLeakCheckEvent::Trigger();
	ViewControllerLeakCheckEvent::Dispose();
}

} // namespace critters
