#pragma once

#include <string>

// Opens popups.
class IPopupFactory {
public:
	virtual ~IPopupFactory() = default;
	virtual void CreatePlayerProfileEditPopup() = 0;
	// Aimed at a species, whose baby or adult it then presents. Enqueued, it waits for the popups that are open; else
	// it closes them.
	virtual void CreateDexPopup(bool openAchievementsTab, bool hasCrittersToCollect, const std::string& targetCritterId,
		bool presentBaby, bool presentAdult, bool enqueue) = 0;
};
