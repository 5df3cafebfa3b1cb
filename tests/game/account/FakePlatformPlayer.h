/*
 * Gives tests a platform player whose account and token are chosen in the constructor. Names,
 * player ids and the ban reason are empty, and the ban date is a default one.
 */
#pragma once

#include "velmora/platform/core/identity/IPlatformPlayer.h"

// A player of the platform with an account and a token.
struct FakePlatformPlayer : IPlatformPlayer {
	FakePlatformPlayer(std::string account, std::string token) : account(std::move(account)), token(std::move(token)) {}

	const std::string& name() const override { return none; }
	const std::string& privatePlayerId() const override { return none; }
	const std::string& publicPlayerId() const override { return none; }
	const std::string& accountId() const override { return account; }
	const std::string& authenticationToken() const override { return token; }
	DateTime bannedUntil() const override { return {}; }
	const std::string& banReason() const override { return none; }

	std::string account;
	std::string token;
	// The getters return references, so the empty text has to live as long as the player; a
	// temporary would leave them dangling.
	std::string none;
};
