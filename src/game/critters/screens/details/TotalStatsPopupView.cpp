/*
 * Fills a table whose rows are laid out in the template: each row names its stat, and Setup looks
 * that stat up in the critter.
 */
#include "game/critters/screens/details/TotalStatsPopupView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/details/TotalStatRowView.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"

namespace critters {

void TotalStatsPopupView::List(Members& m) {
	DetailsPopupView::List(m);
	m("statRows", statRows);
}

void TotalStatsPopupView::Setup(const NewCharacterHandler& critter) {
	for (const auto& row : statRows) {
		// A row without a matching stat keeps its former texts and is logged, while the other rows
		// are still filled.
		if (const StatsAggregator* aggregator = critter.stats().Find(row->stat))
			row->Set(*aggregator);
		else
			Log::Warning(Format("Stat {0} not found in character stats.", NameOf(row->stat)));
	}
}

} // namespace critters
