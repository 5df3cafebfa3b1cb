#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/Exception.h"

#include <cstdint>
#include <memory>
#include <string>

namespace velmora {

ENUM(AccountAssociationErrorType, LoginWithProviderFailed, InternalError, ProviderAlreadyAssociatedWithAnotherAccount);
ENUM(AccountDisassociationErrorType, InternalError);
ENUM(AccountRecoveryErrorType, NoAccountFound, LoginWithProviderFailed, InternalError);

struct PlatformAccountError {
	// The account exists, but nobody can sign in to it from this device any more, since its token is lost, or the key
	// that protects it. The platform's guide shows the way out.
	static constexpr std::int32_t TokenLost = 1201;

	std::int32_t code = 0; // the HTTP status, 0 without a response, or a code of ours above 1000
	std::string message;
	std::int32_t retryAfterInSeconds = 0; // the pause that the service asks for
};

struct AccountAssociationError {
	AccountAssociationErrorType errorType{};
	std::string message;
	std::string alreadyAssociatedAccountId; // the account that is already linked to the provider
};

struct AccountDisassociationError {
	AccountDisassociationError(AccountDisassociationErrorType errorType, std::string message)
		: errorType(errorType), message(std::move(message)) {}
	explicit AccountDisassociationError(const PlatformAccountError& error)
		: AccountDisassociationError(AccountDisassociationErrorType::InternalError, error.message) {}

	AccountDisassociationErrorType errorType;
	std::string message;
};

struct AccountRecoveryError {
	AccountRecoveryErrorType errorType{};
	std::string message;
};

struct ProviderAssociationLoadError {
	std::string message;
};

// Automatic linking of a sign-in provider failed, either at the login or at the association. Exactly one of the two
// errors is set.
class AutoAssociationException : public Exception {
public:
	AutoAssociationException(std::string message, PlatformAccountError loginError)
		: Exception(std::move(message)), loginError(std::make_shared<PlatformAccountError>(std::move(loginError))) {}
	AutoAssociationException(std::string message, AccountAssociationError associationError)
		: Exception(std::move(message)),
		  associationError(std::make_shared<AccountAssociationError>(std::move(associationError))) {}
	const char* typeName() const noexcept override { return "AutoAssociationException"; }

	const std::shared_ptr<const PlatformAccountError> loginError;
	const std::shared_ptr<const AccountAssociationError> associationError;
};

// The numeric codes by which analytics and logs report these errors.
namespace AccountErrorTypes {
std::int32_t ToStatusCode(AccountRecoveryErrorType errorType);
std::int32_t ToStatusCode(AccountAssociationErrorType errorType);
} // namespace AccountErrorTypes

} // namespace velmora
