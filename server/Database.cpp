#include "server/Database.h"

#include "platform/Log.h"
#include "server/Refusal.h"
#include "server/Rescue.h"

#include <sqlite3.h>

namespace server {

namespace {

void Check(int result, sqlite3* connection)
{
    if (result == SQLITE_OK)
        return;
    auto const problem = fmt::format("the players' database: {}", sqlite3_errmsg(connection));
    int const kind = result & 0xff;
    if (kind == SQLITE_CORRUPT || kind == SQLITE_NOTADB)
        throw DamagedDatabase(problem);
    if (kind == SQLITE_FULL)
        throw Refusal(Code::DiskFull, problem);
    throw std::runtime_error(problem);
}

thread_local Transaction* current = nullptr;

void ReadColumn(sqlite3_stmt* statement, int column, Type const& type, void* value)
{
    switch (type.kind)
    {
    case Kind::Text:
        *static_cast<std::string*>(value) = AsText({static_cast<uint8_t const*>(sqlite3_column_blob(statement, column)),
                                                    size_t(sqlite3_column_bytes(statement, column))});
        return;
    case Kind::Bool:
        *static_cast<bool*>(value) = sqlite3_column_int(statement, column) != 0;
        return;
    case Kind::Int64:
        *static_cast<int64_t*>(value) = sqlite3_column_int64(statement, column);
        return;
    case Kind::Int32:
        *static_cast<int32_t*>(value) = sqlite3_column_int(statement, column);
        return;
    default:
        throw std::logic_error("a column can only be read as text, as a truth value or as a number of 32 or 64 bits");
    }
}

struct Health
{
    std::string quick_check;
    FIELDS(Health, quick_check)
};

}

Database::Database(std::filesystem::path const& file)
{
    std::filesystem::create_directories(file.parent_path());
    try
    {
        Open(file);
    }
    catch (DamagedDatabase const& error)
    {
        LogWarning("{}: what can be read moves to a new file", error.what());
        Rescue(file);
        Open(file);
    }
}

void Database::Open(std::filesystem::path const& file)
{
    int const result = sqlite3_open(file.c_str(), &connection);
    try
    {
        Check(result, connection);
        namespace fs = std::filesystem;
        fs::permissions(file, fs::perms::owner_read | fs::perms::owner_write);
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        Run("PRAGMA foreign_keys = ON");
        if (auto const health = Find<Health>("PRAGMA quick_check(1)"); !health || health->quick_check != "ok")
            throw DamagedDatabase(fmt::format("the players' database: {}", health ? health->quick_check : "no answer"));
    }
    catch (...)
    {
        Close();
        throw;
    }
}

Database::~Database() { Close(); }

void Database::Close()
{
    for (auto const& [sql, statement] : prepared)
        sqlite3_finalize(statement);
    prepared.clear();
    sqlite3_close(connection);
}

void Database::KeepForSure()
{
    if (current)
        current->mustLast = true;
}

namespace {

struct Column
{
    int cid = 0;
    FIELDS(Column, cid)
};

}

void Database::AddColumn(std::string_view table, std::string_view name, std::string_view type)
{
    if (!Find<Column>("SELECT cid FROM pragma_table_info(?) WHERE name = ?", table, name))
        Run(fmt::format("ALTER TABLE {} ADD COLUMN {} {}", table, name, type));
}

std::unique_lock<std::recursive_mutex> Database::Enter()
{
    if (current)
        current->Begin();
    return std::unique_lock(mutex);
}

sqlite3_stmt* Database::Prepare(std::string_view sql)
{
    if (auto known = prepared.find(sql); known != prepared.end())
        return known->second;
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(connection, sql.data(), int(sql.size()), &statement, nullptr), connection);
    return prepared.emplace(sql, statement).first->second;
}

Database::Statement::Statement(Database& database, std::string_view sql, std::initializer_list<Value> values)
    : lock(database.Enter()), connection(database.connection), statement(database.Prepare(sql))
{
    int place = 0;
    for (auto const& value : values)
    {
        ++place;
        if (auto* text = std::get_if<std::string_view>(&value))
            Check(sqlite3_bind_text(statement, place, text->data(), int(text->size()), SQLITE_STATIC), connection);
        else
            Check(sqlite3_bind_int64(statement, place, std::get<int64_t>(value)), connection);
    }
}

Database::Statement::~Statement()
{
    sqlite3_reset(statement);
    sqlite3_clear_bindings(statement);
}

bool Database::Statement::Step()
{
    int const result = sqlite3_step(statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE)
        Check(result, connection);
    return result == SQLITE_ROW;
}

void Database::Statement::Read(FieldList fields, void* record) const
{
    for (int column = 0; column < sqlite3_column_count(statement); ++column)
        if (auto const* field = FindField(fields, sqlite3_column_name(statement, column)))
            ReadColumn(statement, column, *field->type, static_cast<char*>(record) + field->offset);
}

Transaction::Transaction(Database& database) : database(database)
{
    current = this;
}

Transaction::~Transaction()
{
    current = nullptr;
    if (!lock)
        return;
    try
    {
        database.Run("ROLLBACK");
    }
    catch (std::exception const& error)
    {
        LogError("{}", error.what());
    }
}

void Transaction::Begin()
{
    if (lock)
        return;
    lock = std::unique_lock(database.mutex);
    changesBefore = sqlite3_total_changes(database.connection);
    database.Run("BEGIN IMMEDIATE");
}

void Transaction::Commit()
{
    current = nullptr;
    if (!lock)
        return;
    database.Run("COMMIT");
    if (mustLast)
        database.Run("PRAGMA wal_checkpoint(FULL)");
    lock.unlock();
}

bool Transaction::HasWritten() const
{
    return lock && sqlite3_total_changes(database.connection) != changesBefore;
}

}
