#pragma once

#include <exception>
#include <string>

namespace velmora {

// Base class of the exceptions that the game and the platform throw. Logs and analytics show the type's name, so each
// type returns it as a string. An exception may carry the inner exception that caused it.
class Exception : public std::exception {
public:
	explicit Exception(std::string message, std::exception_ptr inner = nullptr)
		: message_(std::move(message)), inner_(std::move(inner)) {}

	const char* what() const noexcept override { return message_.c_str(); }
	const std::string& message() const { return message_; }
	const std::exception_ptr& inner() const { return inner_; }
	virtual const char* typeName() const noexcept { return "Exception"; }

private:
	std::string message_;
	std::exception_ptr inner_;
};

// Declares an exception type that adds nothing but its name.
#define EXCEPTION(Name, Base)                                            \
	class Name : public Base {                                           \
	public:                                                              \
		using Base::Base;                                                \
		const char* typeName() const noexcept override { return #Name; } \
	}

EXCEPTION(ArgumentException, Exception);
EXCEPTION(InvalidOperationException, Exception);
EXCEPTION(FormatException, Exception);
EXCEPTION(OverflowException, Exception);
EXCEPTION(TimeoutException, Exception);
EXCEPTION(FileException, Exception);
EXCEPTION(FileNotFoundException, FileException);
EXCEPTION(FolderNotFoundException, FileException);

// Thrown at a co_await whose operation was cancelled. It does not derive from std::exception, so ordinary error
// handling does not swallow it, and a loop that carries on after errors still ends.
class Cancelled {};

// What a log says about a caught exception.
struct ExceptionText {
	std::string typeName;
	std::string message;
	std::string stack;
};

ExceptionText Describe(const std::exception_ptr& exception);
std::exception_ptr InnerOf(const std::exception_ptr& exception);
bool IsCancelled(const std::exception_ptr& exception);

} // namespace velmora
