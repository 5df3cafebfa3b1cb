#include "velmora/platform/journeys/actions/ExecutedActions.h"

#include "velmora/engine/device/Files.h"
#include "velmora/platform/journeys/AnalyticsEvents.h"

namespace velmora::PlayerJourney {

ExecutedActions::ExecutedActions(const std::shared_ptr<IFileSystem>& fileSystem, const std::string& fileDirectory,
	std::shared_ptr<PlayerJourneyApi> api, std::shared_ptr<IAnalytics> analytics, IPlatformLogger& logger,
	const PlayerJourneyOptions& options)
	: logger(logger.Extend()->WithPrefix("[ExecutedActions]")),
	  analytics(std::move(analytics)),
	  confirmQueue(Make<PopupConfirmQueue>(FileManager<ConfirmActionFile>(fileSystem,
											   Files::Join(fileDirectory, PopupConfirmQueue::FileName), this->logger),
		  std::move(api), this->analytics, this->logger, std::max(options.popupRetryTimeoutInSeconds, 0))),
	  file(fileSystem, Files::Join(fileDirectory, FileName), this->logger) {
	confirmQueue->Start();
	const ActionExecutedList stored = file.LoadFile();
	for (const auto& [id, details] : stored.actionsExecuted) {
		const TimeSpan age = DateTime::UtcNow() - details.dateExecution;
		if (age.totalDays() < options.actionsCachingWindowInDays) list.actionsExecuted.Set(id, details);
	}
	this->analytics->SendEvent(AnalyticsEvents::PopupActionsExecutedListLoaded);
}

void ExecutedActions::Dispose() {
	file.SaveFile(list); // drops the entries that had expired at the start
	confirmQueue->Dispose();
}

void ExecutedActions::Add(const std::string& actionId) {
	list.actionsExecuted.Set(actionId, {DateTime::UtcNow()});
	file.SaveFile(list);
}

void ExecutedActions::AddAndConfirm(const PopupAction& action) {
	Add(action.id);
	confirmQueue->Confirm(action);
}

bool ExecutedActions::ConfirmAgain(const PopupAction& action) {
	if (confirmQueue->Contains(action)) {
		logger->LogWarning("Popup already on confirm queue");
		analytics->SendEvent(AnalyticsEvents::PopupOnConfirmQueue);
		return true;
	}
	if (!list.actionsExecuted.Contains(action.id)) return false;
	logger->LogError("Popup Action id: " + action.id + " already executed");
	analytics->SendEvent(AnalyticsEvents::PopupActionAlreadyExecuted);
	confirmQueue->Confirm(action);
	return true;
}

} // namespace velmora::PlayerJourney
