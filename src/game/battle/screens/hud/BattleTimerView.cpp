#include "game/battle/screens/hud/BattleTimerView.h"

#include "base/records/Members.h"
#include "base/text/Format.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/text/Label.h"

namespace critters {

void BattleTimerView::List(Members& m) { m("timer", timer); }

void BattleTimerView::SetTime(TimeSpan time) { timer->SetText(Format("{0:mm\\:ss}", time)); }

} // namespace critters
