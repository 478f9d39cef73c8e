#include "core/connectors/ZCSqlDataBaseRun.h"

#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesador.h"
#include "core/script/RegistraClaseScript.h"
#include "core/values/ZCEnumList.h"

#include <QRegularExpression>
#include <QScriptEngine>
#include <QSqlDatabase>
#include <QSqlError>
#include <QUrl>

#include <atomic>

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

/// Two threads may make connections at the same time.
QString NuevoNombreConexion()
{
    static std::atomic<int> cuenta{0};
    return QStringLiteral("ZintraConnection%1").arg(++cuenta);
}

/// The file that SQLite means with a name; empty when it means none.
QString FicheroSqlite(const QString& nombre)
{
    if (nombre.startsWith(QLatin1String("file:"), Qt::CaseInsensitive))
        return QUrl(nombre).path();
    return nombre == QLatin1String(":memory:") ? QString() : nombre;
}

} // namespace

ZCSqlDataBaseRun::ZCSqlDataBaseRun(QObject* padre) : QObject(padre), m_conexion(NuevoNombreConexion()) {}

ZCSqlDataBaseRun::~ZCSqlDataBaseRun() { close(); }

bool ZCSqlDataBaseRun::Falla(const QString& error)
{
    m_error = error;
    return false;
}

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
        texto += tr(" [plugin no disponible]");
    return texto;
}

void ZCSqlDataBaseRun::GetAvailableDriverList(ZCEnumList& items)
{
    items = {};
    for (const QString& nombre : GetAvailableDriverList())
        items.addItem(GetDescriptionDriverSql(nombre), nombre);
}

QStringList ZCSqlDataBaseRun::GetQtDriverList()
{
    QStringList nombres;
    for (const DriverSql& d : conocidos)
        nombres.append(QLatin1String(d.nombre));
    return nombres;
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

// Connection

QStringList ZCSqlDataBaseRun::drivers() const { return QSqlDatabase::drivers(); }

void ZCSqlDataBaseRun::configure(const QString& driver, const QString& nombre, const QString& opciones,
                                 const QString& servidor, int puerto)
{
    m_driver = QSqlDatabase::isDriverAvailable(driver.toUpper()) ? driver.toUpper() : QString();
    m_nombre = nombre;
    m_opciones = opciones;
    m_servidor = servidor;
    m_puerto = puerto;
}

bool ZCSqlDataBaseRun::open(const QString& usuario, const QString& password)
{
    LimpiaCacheCatalogo();
    if (!QSqlDatabase::isDriverAvailable(m_driver))
        return Falla(tr("El driver de base de datos especificado no está disponible"));
    close();
    const QString fichero = m_driver == QLatin1String("QSQLITE") ? FicheroSqlite(m_nombre) : QString();
    if (!fichero.isEmpty() && m_puedeAbrir && !m_puedeAbrir(fichero))
        return Falla(tr("No se puede abrir desde aquí: %1").arg(fichero));
    m_base = std::make_unique<QSqlDatabase>(QSqlDatabase::addDatabase(m_driver, m_conexion));
    m_base->setDatabaseName(m_nombre);
    if (!usuario.isEmpty())
        m_base->setUserName(usuario);
    if (!password.isEmpty())
        m_base->setPassword(password);
    if (!m_servidor.isEmpty())
        m_base->setHostName(m_servidor);
    if (m_puerto != -1)
        m_base->setPort(m_puerto);
    QString opciones = m_opciones;
    // A server that takes the link and stays silent would hold the window for good, and so would one that has gone in
    // the midst of a statement.
    for (const char* plazo :
         {"connect_timeout=15", "keepalives_idle=15", "keepalives_interval=5", "keepalives_count=3"})
        if (m_driver == QLatin1String("QPSQL") && !opciones.contains(QString(plazo).section('=', 0, 0)))
            opciones += (opciones.isEmpty() ? "" : ";") + QLatin1String(plazo);
    if (!opciones.isEmpty())
        m_base->setConnectOptions(opciones);
    return m_base->open() || Falla(m_base->lastError().text());
}

bool ZCSqlDataBaseRun::isOpen() const { return m_base && m_base->isOpen(); }

void ZCSqlDataBaseRun::close()
{
    m_sentencia.reset();
    if (m_base) {
        m_base->close();
        m_base.reset();
        QSqlDatabase::removeDatabase(m_conexion);
    }
    LimpiaCacheCatalogo();
}

// Statements

/// SQLite opens a second file by a statement, and writes copies into one.
bool ZCSqlDataBaseRun::PuedeEjecutar(const QString& sql) const
{
    if (!m_puedeAbrir || m_base->driverName() != QLatin1String("QSQLITE"))
        return true;
    static const QRegularExpression vacio(QStringLiteral("^(\\s|;|--[^\\n]*(\\n|$)|/\\*.*?\\*/)+"),
                                          QRegularExpression::DotMatchesEverythingOption);
    static const QRegularExpression abre(QStringLiteral("^(ATTACH|VACUUM\\b.*\\bINTO)\\b"),
                                         QRegularExpression::DotMatchesEverythingOption |
                                             QRegularExpression::CaseInsensitiveOption);
    static const QRegularExpression texto(
        QStringLiteral(
            "^(?:ATTACH(?:\\s+DATABASE)?|VACUUM(?:\\s+\\w+)?\\s+INTO)\\s*'((?:[^']|'')*)'\\s*(?:AS\\b[^']*|;*\\s*)$"),
        QRegularExpression::CaseInsensitiveOption);
    const QString orden = QString(sql).remove(vacio);
    if (!abre.match(orden).hasMatch())
        return true;
    const QRegularExpressionMatch nombre = texto.match(orden);
    if (!nombre.hasMatch())
        return false;
    const QString fichero = FicheroSqlite(nombre.captured(1).replace(QLatin1String("''"), QLatin1String("'")));
    return fichero.isEmpty() || m_puedeAbrir(fichero);
}

bool ZCSqlDataBaseRun::executeSQL(const QString& sql, bool soloAvanza)
{
    if (sql.isEmpty())
        return Falla(tr("Comando SQL vacío"));
    if (!isOpen())
        return Falla(tr("No existe conexión activa a ninguna base de datos"));
    std::unique_ptr<QSqlQuery> recorrida;
    if (EsSeleccion() && !m_pasada && m_sentencia->isValid() && !m_sentencia->isForwardOnly()) {
        const int fila = m_sentencia->at();
        if (m_sentencia->last() && m_sentencia->seek(fila)) // or SQLite would find there what changes meanwhile
            recorrida = std::move(m_sentencia);
    }
    m_sentencia.reset();
    if (!PuedeEjecutar(sql))
        return Falla(tr("No se puede abrir desde aquí: %1").arg(sql));
    auto sentencia = std::make_unique<QSqlQuery>(*m_base);
    sentencia->setForwardOnly(soloAvanza);
    if (!sentencia->exec(sql) || !sentencia->isActive())
        return Falla(sentencia->lastError().text());
    m_filas = sentencia->isSelect() ? sentencia->size() : sentencia->numRowsAffected();
    if (!sentencia->isSelect()) {
        ZCProcesador::AnotaHecho();
        if (recorrida) {
            m_sentencia = std::move(recorrida);
            return true;
        }
    }
    m_columnas = sentencia->record();
    m_posiciones.clear();
    m_pasada = false;
    m_sentencia = std::move(sentencia);
    return true;
}

bool ZCSqlDataBaseRun::isActive() const { return isOpen() && m_sentencia && m_sentencia->isActive(); }
bool ZCSqlDataBaseRun::isForwardOnly() const { return isActive() && m_sentencia->isForwardOnly(); }
bool ZCSqlDataBaseRun::EsSeleccion() const { return isActive() && m_sentencia->isSelect(); }

int ZCSqlDataBaseRun::numRows() const { return m_sentencia ? m_filas : -1; }

bool ZCSqlDataBaseRun::nextRegister()
{
    const bool hay = EsSeleccion() && !m_pasada && m_sentencia->next();
    if (hay && qobject_cast<QScriptEngine*>(parent())) // instructions say themselves how far it counts
        PerdidasDeRun::AnotaLeido();
    return hay;
}

bool ZCSqlDataBaseRun::goBeforeFirstRecord()
{
    if (!m_sentencia)
        return Falla(tr("No existe ninguna instrucción SQL en ejecución"));
    if (m_sentencia->isForwardOnly())
        return Falla(tr("No es posible ir al primer registro de la lista si está activo el modo 'Solo avanzar'"));
    m_sentencia->seek(QSql::BeforeFirstRow);
    m_pasada = false;
    return true;
}

/// Drivers fetch every row on the way to the last one, or count on past it.
void ZCSqlDataBaseRun::goAfterLastRecord() { m_pasada = m_sentencia != nullptr; }

int ZCSqlDataBaseRun::getColumnCount() const { return EsSeleccion() ? m_columnas.count() : 0; }
QString ZCSqlDataBaseRun::getColumnName(int n) const { return EsSeleccion() ? m_columnas.fieldName(n) : QString(); }

/// A process asks for each column of each row.
QVariant ZCSqlDataBaseRun::getColumn(int n) const
{
    const bool hay = m_sentencia && !m_pasada && n >= 0 && n < m_columnas.count() && m_sentencia->isValid();
    return hay ? m_sentencia->value(n) : QVariant();
}

QVariant ZCSqlDataBaseRun::getColumn(const QString& nombre) const
{
    const auto i = m_posiciones.constFind(nombre);
    return getColumn(i != m_posiciones.cend() ? *i : *m_posiciones.insert(nombre, m_columnas.indexOf(nombre)));
}

// Catalogue

void ZCSqlDataBaseRun::LimpiaCacheCatalogo() const
{
    m_tablaCampos.reset();
    m_tablaIndice.reset();
}

/// Without an open connection a table has no fields, and nothing is kept.
const QSqlRecord& ZCSqlDataBaseRun::GetSqlRecord(const QString& tabla) const
{
    if (!isOpen()) {
        m_campos = QSqlRecord();
    } else if (m_tablaCampos != tabla) {
        m_tablaCampos = tabla;
        m_campos = m_base->record(tabla);
    }
    return m_campos;
}

const QSqlIndex& ZCSqlDataBaseRun::GetSqlPrimaryIndex(const QString& tabla) const
{
    if (!isOpen()) {
        m_indice = QSqlIndex();
    } else if (m_tablaIndice != tabla) {
        m_tablaIndice = tabla;
        m_indice = m_base->primaryIndex(tabla);
    }
    return m_indice;
}

QStringList ZCSqlDataBaseRun::tables(int tipo) const
{
    return isOpen() ? m_base->tables(QSql::TableType(tipo)) : QStringList();
}

int ZCSqlDataBaseRun::fieldCount(const QString& tabla) const { return GetSqlRecord(tabla).count(); }
QString ZCSqlDataBaseRun::fieldName(const QString& tabla, int i) const { return GetSqlRecord(tabla).fieldName(i); }

QVariant ZCSqlDataBaseRun::fieldDefaultValue(const QString& tabla, int i) const
{
    return GetSqlRecord(tabla).field(i).defaultValue();
}

bool ZCSqlDataBaseRun::fieldIsAutoValue(const QString& tabla, int i) const
{
    return GetSqlRecord(tabla).field(i).isAutoValue();
}

int ZCSqlDataBaseRun::fieldLength(const QString& tabla, int i) const { return GetSqlRecord(tabla).field(i).length(); }

int ZCSqlDataBaseRun::fieldPrecision(const QString& tabla, int i) const
{
    return GetSqlRecord(tabla).field(i).precision();
}

int ZCSqlDataBaseRun::fieldType(const QString& tabla, int i) const { return GetSqlRecord(tabla).field(i).type(); }

QString ZCSqlDataBaseRun::primaryIndexName(const QString& tabla) const { return GetSqlPrimaryIndex(tabla).name(); }
int ZCSqlDataBaseRun::primaryIndexFieldCount(const QString& tabla) const { return GetSqlPrimaryIndex(tabla).count(); }

QString ZCSqlDataBaseRun::primaryIndexFieldName(const QString& tabla, int i) const
{
    return GetSqlPrimaryIndex(tabla).fieldName(i);
}

// Scripts

/// The connection ends with the object, at the latest with the engine.
static QScriptValue mySpecialSqlDatabaseConstructor(QScriptContext*, QScriptEngine* motor)
{
    auto* base = new ZCSqlDataBaseRun(motor);
    base->m_puedeAbrir = ZCProcesador::PuedeSalirHilo;
    return motor->newQObject(base, QScriptEngine::ScriptOwnership);
}

void registerZSqlDatabaseClass(QScriptEngine* motor)
{
    RegistraClaseScript<ZCSqlDataBaseRun>(motor, "ZSqlDatabase", mySpecialSqlDatabaseConstructor);
}

#include "moc_ZCSqlDataBaseRun.cpp"
