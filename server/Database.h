// SQLite by prepared statements: values never become part of the text of a statement.
#pragma once

#include "platform/Bytes.h"
#include "platform/Fields.h"

#include <mutex>

struct sqlite3;
struct sqlite3_stmt;

namespace server {

using namespace platform;

class Transaction;

/// The file is no database, or not any more.
struct DamagedDatabase : std::runtime_error
{
    using runtime_error::runtime_error;
};

/// For any thread. Statements of one transaction stand together; others wait.
class Database
{
public:
    /// Creates the file if there is none; only its owner may read it. Of a damaged one, all that can be read is kept.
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

    /// Every row.
    template <class Record, class... Values>
    std::vector<Record> FindAll(std::string_view sql, Values const&... values)
    {
        std::vector<Record> found;
        Statement statement(*this, sql, {Value(values)...});
        while (statement.Step())
            statement.Read(Record::Fields(), &found.emplace_back());
        return found;
    }

    /// Once it is committed, the running transaction outlasts a power failure. Without this, the last moments may be lost.
    static void KeepForSure();

    /// For files that were made when the table had no such column.
    void AddColumn(std::string_view table, std::string_view name, std::string_view type);

private:
    friend Transaction;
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
        std::unique_lock<std::recursive_mutex> lock;
        sqlite3* connection;
        sqlite3_stmt* statement;
    };

    void Open(std::filesystem::path const& file);
    void Close();
    std::unique_lock<std::recursive_mutex> Enter();
    sqlite3_stmt* Prepare(std::string_view sql);

    sqlite3* connection = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> prepared;
    std::recursive_mutex mutex;
};

/// All that its thread does to the database is undone unless it is committed. Other threads wait only from its first statement on.
class Transaction
{
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(Transaction const&) = delete;

    void Begin();
    void Commit();

    /// Whether it has changed anything so far.
    bool HasWritten() const;

private:
    friend Database;

    Database& database;
    std::unique_lock<std::recursive_mutex> lock;
    int64_t changesBefore = 0;
    bool mustLast = false;
};

}
