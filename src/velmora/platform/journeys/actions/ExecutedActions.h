#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/platform/journeys/actions/FileManager.h"

namespace velmora::PlayerJourney {

struct ActionExecutedDetails {
	DateTime dateExecution;

	void List(Members& m) { m("DateExecution", dateExecution); }
};

struct ActionExecutedList {
	OrderedMap<std::string, ActionExecutedDetails> actionsExecuted; // by action id

	bool isEmpty() const { return actionsExecuted.size() == 0; }
	void List(Members& m) { m("ActionsExecuted", actionsExecuted); }
};

// Remembers the actions whose popup was shown in the last days. Saved immediately, so that no popup is shown twice,
// even if the app is killed.
class ExecutedActions {
public:
	static constexpr char FileName[] = "pj_ActionExecutedList.bin";

	ExecutedActions(FileManager<ActionExecutedList> file, std::int32_t windowInDays);

	bool Contains(const std::string& actionId) const { return list.actionsExecuted.Find(actionId) != nullptr; }
	void Add(const std::string& actionId);
	void Save() const { file.SaveFile(list); }

private:
	const FileManager<ActionExecutedList> file;
	ActionExecutedList list;
};

} // namespace velmora::PlayerJourney
