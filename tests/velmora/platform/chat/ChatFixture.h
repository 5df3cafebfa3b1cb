#pragma once

#include "kit/OnlineFixture.h"
#include "services/chat/ChatService.h"
#include "velmora/platform/chat/ChatOptions.h"

// The real platform with chat, against the local stand-in.
class ChatFixture : public OnlineFixture {
protected:
	// The exception of a failed result; throws when there is none.
	static ChatException ErrorOf(const std::exception_ptr& failure) {
		if (!failure) throw InvalidOperationException("The operation did not fail");
		try {
			std::rethrow_exception(failure);
		} catch (const ChatException& error) {
			return error;
		}
	}
	template<class T>
	ChatException Failure(Task<T> task) {
		try {
			if constexpr (std::derived_from<T, ResultState>)
				return ErrorOf(Await(std::move(task)).exception());
			else
				Await(std::move(task));
		} catch (const ChatException& error) {
			return error;
		}
		return ErrorOf(nullptr);
	}

	// Builds the platform anew for this player. The client of the player before lives on while it is held.
	std::shared_ptr<IChatClient> ChatOf(const std::string& accountId) {
		return Build(
			Builder().WithCustomStoragePath(folder.path() + "/" + accountId).WithPlayer(accountId).WithChat(options))
			->chat;
	}

	const std::string annId = "aaaaaaaa-0000-4000-8000-000000000001";
	const std::string bobId = "bbbbbbbb-0000-4000-8000-000000000002";
	ChatOptions options;
};
