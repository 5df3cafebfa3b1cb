#include "velmora/platform/journeys/actions/ExecutedActions.h"

namespace velmora::PlayerJourney {

ExecutedActions::ExecutedActions(FileManager<ActionExecutedList> file, std::int32_t windowInDays)
	: file(std::move(file)) {
	const ActionExecutedList stored = this->file.LoadFile();
	for (const auto& [id, details] : stored.actionsExecuted) {
		const TimeSpan age = DateTime::UtcNow() - details.dateExecution;
		if (age.totalDays() < windowInDays) list.actionsExecuted.Set(id, details);
	}
}

void ExecutedActions::Add(const std::string& actionId) {
	list.actionsExecuted.Set(actionId, {DateTime::UtcNow()});
	Save();
}

} // namespace velmora::PlayerJourney
