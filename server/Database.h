// SQLite by prepared statements: values never become part of the text of a statement.
#pragma once

#include "platform/Bytes.h"
#include "platform/Fields.h"

struct sqlite3;
struct sqlite3_stmt;

namespace server {

using namespace platform;

/// For one thread at a time.
class Database
{
public:
    /// Creates the file if there is none; only its owner may read it.
    explicit Database(std::filesystem::path const& file);
    ~Database();
    Database(Database const&) = delete;

    /// Each value takes the place of one "?".
    template <class... Values>
    void Run(std::string_view sql, Values const&... values)
    {
        Statement statement(*this, sql, {Value(values)...});
        while (statement.Step())
            ;
    }

    /// The first row as a record whose members are named like the columns.
    template <class Record, class... Values>
    std::optional<Record> Find(std::string_view sql, Values const&... values)
    {
        Statement statement(*this, sql, {Value(values)...});
        if (!statement.Step())
            return std::nullopt;
        Record record;
        statement.Read(Record::Fields(), &record);
        return record;
    }

    /// How many rows have changed since the file was opened.
    int64_t Changes() const;

private:
    using Value = std::variant<int64_t, std::string_view>;

    /// One use of a prepared statement.
    class Statement
    {
    public:
        Statement(Database& database, std::string_view sql, std::initializer_list<Value> values);
        ~Statement();

        /// False after the last row.
        bool Step();
        void Read(FieldList fields, void* record) const;

    private:
        sqlite3* connection;
        sqlite3_stmt* statement;
    };

    sqlite3_stmt* Prepare(std::string_view sql);

    sqlite3* connection = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> prepared;
};

/// Everything since its beginning is undone unless it is committed.
class Transaction
{
public:
    explicit Transaction(Database& database) : database(database) { database.Run("BEGIN IMMEDIATE"); }
    ~Transaction();
    Transaction(Transaction const&) = delete;

    void Commit();

private:
    Database& database;
    bool isOpen = true;
};

}
