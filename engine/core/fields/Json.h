#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Thrown for invalid JSON, and for a value of another kind than expected: `expected a number, found "fast"`.
class JsonError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct JsonMember;

// A JSON value. Records keep the order of their members, and whole numbers are distinguished from real ones.
class Json {
public:
    enum class Kind { Null, Flag, Whole, Real, Text, List, Record };
    static constexpr int deepest = 64;  // levels of nesting that can be read

    // Constructors for each kind of value.
    Json();
    template <std::same_as<bool> T>
    Json(T flag) : Json(Kind::Flag, flag) {}
    template <std::integral T>
    requires(!std::same_as<T, bool>) Json(T whole) : Json(Kind::Whole, static_cast<std::int64_t>(whole)) {}
    Json(float real);  // 0.1f is written as 0.1
    Json(double real);
    Json(std::string text);
    Json(std::string_view text);
    Json(const char* text);
    static Json List();
    static Json List(std::vector<Json> items);
    static Json Record();
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();

    // Parsing and writing. Comments are allowed. Errors throw JsonError with the line. If a key is repeated, its last value counts.
    static Json Parse(std::string_view text);
    std::string Dump() const;          // without spaces; bytes that aren't valid UTF-8 become U+FFFD
    std::string DumpIndented() const;  // one member a line; lists of plain values stay on one line

    // The kind of value: null, a flag, a number, a text, a list or a record.
    Kind GetKind() const { return kind_; }
    bool IsNull() const { return kind_ == Kind::Null; }
    bool IsFlag() const { return kind_ == Kind::Flag; }
    bool IsWhole() const { return kind_ == Kind::Whole; }
    bool IsNumber() const { return kind_ == Kind::Whole || kind_ == Kind::Real; }
    bool IsText() const { return kind_ == Kind::Text; }
    bool IsList() const { return kind_ == Kind::List; }
    bool IsRecord() const { return kind_ == Kind::Record; }

    // The value as a C++ type. These functions throw JsonError if it is of another kind, but whole and real numbers are converted.
    bool Flag() const;
    std::int64_t Whole() const;
    int Int() const;
    double Real() const;
    float Float() const;
    const std::string& Text() const;
    const std::vector<Json>& Items() const;
    std::vector<Json>& Items();
    const std::vector<JsonMember>& Members() const;
    std::vector<JsonMember>& Members();

    // Access to items and members. Returns null if there is no such item or member.
    std::size_t Size() const;  // number of items or members
    const Json* Find(std::string_view key) const;
    Json* Find(std::string_view key);
    const Json& operator[](std::string_view key) const;
    const Json& operator[](std::size_t index) const;

    // Changes to a list or record. A null value first becomes one, as needed. Add and Set return the value in its new place.
    Json& Add(Json item);
    Json& Set(std::string_view key, Json value);
    bool Remove(std::string_view key);

    // For messages: the value as JSON, or "a list" or "a record" if that would be long.
    std::string Brief() const;
    // Throws a JsonError that says what was expected instead of this value: `expected WHAT, found ...`.
    [[noreturn]] void Expected(std::string_view what) const;

    bool operator==(const Json& other) const;

private:
    Json(Kind kind, std::int64_t whole);

    Kind kind_ = Kind::Null;
    std::int64_t whole_ = 0;
    double real_ = 0;
    std::string text_;
    std::vector<Json> items_;
    std::vector<JsonMember> members_;
};

struct JsonMember {
    std::string key;
    Json value;

    bool operator==(const JsonMember&) const = default;
};

// Appends the text in quotes and escaped, as Dump does.
void AppendJsonText(std::string& out, std::string_view text);

}  // namespace tallivar
