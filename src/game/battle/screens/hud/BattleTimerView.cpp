#include "game/battle/screens/hud/BattleTimerView.h"

#include "velmora/base/records/Members.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void BattleTimerView::List(Members& m) { m("timer", timer); }

void BattleTimerView::SetTime(TimeSpan time) { timer->SetText(Format("{0:mm\\:ss}", time)); }

} // namespace critters
