#pragma once

namespace critters {

// The content of a notification. Title and message are localization keys or plain texts.
struct Reminder {
	const char* title;
	const char* message;
	const char* channel;
};

// The notifications that remind players of the game.
struct Reminders {
	// These two are scheduled whenever the player leaves the game.
	static constexpr Reminder AfkFarmCompleteNotification{"afk_notification_title", "afk_notification_text", "afk"};
	static constexpr Reminder CharmAvailableNotification{
		"free_taming_charm_available_notification_title", "free_taming_charm_available_notification_text", "charm"};

	static constexpr Reminder Retention24Notification{"Your critters miss you! 🐾💖",
		"Hey Tamer,\nYour critters have been busy while you were away!\n🐾They’re eager to show off their progress and "
		"could really use your help.",
		"general"};
	static constexpr Reminder RetentionWeeklyNotification{"Your critters are waiting—big things are happening! 🐾🌟",
		"Hey Tamer,\nIt’s been a whole week since we last saw you, and your critters have been patiently "
		"waiting!\nYour "
		"critters need your care and guidance. Don’t let them down... Jump back in and make their day!\nAdventure "
		"awaits, Tamer!",
		"general"};
	static constexpr Reminder StoreRelicsRefreshNotification{"The Store Has Refreshed. New Items Await! 🐾🛒",
		"Hey Tamer,\nThe store shelves have just been restocked with fresh relics for you and your critters!\nHead to "
		"the store now and see what’s waiting for you!",
		"general"};
	static constexpr Reminder TestNotification{
		"Test notification! 🐾💖", "Hey Tamer,\nThis is a test notification!.", "test"};
	static constexpr Reminder TestNotificationUTC{
		"Test notification UTC! 🐾💖", "Hey Tamer,\nThis is a test notification!.", "test"};
};

} // namespace critters
