#include "core/connectors/ZCSqlDataBaseRun.h"

#include "core/values/ZCEnumList.h"

#include <QCoreApplication>
#include <QSqlDatabase>

namespace {

struct DriverSql
{
    const char* nombre;
    const char* descripcion;
};
constexpr DriverSql conocidos[] = {
    {"QODBC", "ODBC (compatible Microsoft SQL Server)"},
    {"QPSQL", "PostgreSQL (versión 7.3 y superiores)"},
    {"QSQLITE", "SQLite versión 3"},
};

const DriverSql* BuscaDriver(const QString& nombre)
{
    for (const DriverSql& d : conocidos)
        if (!nombre.compare(QLatin1String(d.nombre), Qt::CaseInsensitive))
            return &d;
    return nullptr;
}

} // namespace

QStringList ZCSqlDataBaseRun::GetAvailableDriverList()
{
    QStringList drivers = QSqlDatabase::drivers();
    for (const char* alias : {"QSQLITE2", "QMYSQL3", "QOCI8", "QODBC3", "QPSQL7", "QTDS7"})
        drivers.removeAll(QLatin1String(alias));
    return drivers;
}

QString ZCSqlDataBaseRun::GetDescriptionDriverSql(const QString& driver)
{
    const DriverSql* conocido = BuscaDriver(driver);
    QString texto = conocido ? QString::fromUtf8(conocido->descripcion) : driver;
    if (!GetAvailableDriverList().contains(driver, Qt::CaseInsensitive))
        texto += QCoreApplication::translate("ZCSqlDataBaseRun", " [plugin no disponible]");
    return texto;
}

void ZCSqlDataBaseRun::GetAllDriverList(ZCEnumList& items)
{
    items = {};
    for (const DriverSql& d : conocidos) {
        const QString nombre = QString::fromLatin1(d.nombre);
        items.addItem(GetDescriptionDriverSql(nombre), nombre);
    }
    for (const QString& nombre : GetAvailableDriverList())
        if (!BuscaDriver(nombre))
            items.addItem(GetDescriptionDriverSql(nombre), nombre);
}
