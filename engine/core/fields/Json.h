#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// A text that is no JSON, or a value that isn't what its reader expected: `expected a number, found "fast"`.
class JsonError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct JsonMember;

// A JSON value. A record keeps its members in the order of the file, and whole numbers are told from those with a point.
class Json {
public:
    enum class Kind { Null, Flag, Whole, Real, Text, List, Record };
    static constexpr int deepest = 64;  // levels of nesting that are read

    // Making one.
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

    // From and to text. Comments are allowed; a fault throws JsonError with its line. Of two equal keys the later value counts.
    static Json Parse(std::string_view text);
    std::string Dump() const;          // without any spaces; a byte that is no UTF-8 becomes U+FFFD
    std::string DumpIndented() const;  // a member a line; lists of plain values stay on one

    // What it is.
    Kind GetKind() const { return kind_; }
    bool IsNull() const { return kind_ == Kind::Null; }
    bool IsFlag() const { return kind_ == Kind::Flag; }
    bool IsWhole() const { return kind_ == Kind::Whole; }
    bool IsNumber() const { return kind_ == Kind::Whole || kind_ == Kind::Real; }
    bool IsText() const { return kind_ == Kind::Text; }
    bool IsList() const { return kind_ == Kind::List; }
    bool IsRecord() const { return kind_ == Kind::Record; }

    // Its value. Each throws JsonError for another kind; 2 serves as 2.0 and the reverse.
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

    // Looking inside without a fault: what isn't there is null.
    std::size_t Size() const;  // items or members
    const Json* Find(std::string_view key) const;
    Json* Find(std::string_view key);
    const Json& operator[](std::string_view key) const;
    const Json& operator[](std::size_t index) const;

    // Changing it. Null turns into a list or a record as needed. Both answer the value in its new place.
    Json& Add(Json item);
    Json& Set(std::string_view key, Json value);
    bool Remove(std::string_view key);

    // For messages: the value as written, or "a list", "a record" if that is long.
    std::string Brief() const;
    // Throws JsonError: `expected WHAT, found ...`.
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

// Appends the text in quotes, escaped as Dump does.
void AppendJsonText(std::string& out, std::string_view text);

}  // namespace tallivar
