#pragma once

#include <QHash>
#include <QObject>
#include <QSqlField>
#include <QSqlIndex>
#include <QSqlQuery>
#include <QSqlRecord>
#include <QStringList>
#include <QVariant>

#include <functional>
#include <memory>
#include <optional>

class QScriptEngine;
class QSqlDatabase;
class ZCEnumList;

/// A connection to an SQL database outside the platform, with one statement at a time. Processes use it through their
/// instructions, scripts as `ZSqlDatabase`. It belongs to the thread that has made it.
///
/// What cannot be done leaves a text in `getLastError`, which stays until the next failure.
class ZCSqlDataBaseRun : public QObject
{
    Q_OBJECT
public:
    /// What `fieldType` answers.
    enum Type {
        Invalid = QVariant::Invalid,
        Bool = QVariant::Bool,
        Int = QVariant::Int,
        UInt = QVariant::UInt,
        LongLong = QVariant::LongLong,
        ULongLong = QVariant::ULongLong,
        Double = QVariant::Double,
        Char = QVariant::Char,
        Map = QVariant::Map,
        List = QVariant::List,
        String = QVariant::String,
        StringList = QVariant::StringList,
        ByteArray = QVariant::ByteArray,
        BitArray = QVariant::BitArray,
        Date = QVariant::Date,
        Time = QVariant::Time,
        DateTime = QVariant::DateTime,
        Pixmap = QVariant::Pixmap,
        Image = QVariant::Image,
        Bitmap = QVariant::Bitmap
    };
    Q_ENUM(Type)

    explicit ZCSqlDataBaseRun(QObject* padre = nullptr);
    ~ZCSqlDataBaseRun() override;

    /// Asked for each file that a database or a statement opens, when it is set.
    std::function<bool(const QString& ruta)> m_puedeAbrir;

    /// The drivers that are installed, without other names for the same one.
    static QStringList GetAvailableDriverList();
    static void GetAvailableDriverList(ZCEnumList&);
    /// The drivers that the platform knows.
    static QStringList GetQtDriverList();
    static QString GetDescriptionDriverSql(const QString& driver);
    /// The drivers to choose from: those that the platform knows, installed or not, then the others.
    static void GetAllDriverList(ZCEnumList&);

public slots:
    QStringList drivers() const;
    /// Counts from the next `open` on. A port of -1 is the driver's own.
    void configure(const QString& szDriverName, const QString& szDatabaseName, const QString& szConnectOptions = {},
                   const QString& szHost = {}, int nPort = -1);
    bool open(const QString& szUser, const QString& szPassword);
    bool isOpen() const;
    bool isActive() const;
    bool isForwardOnly() const;
    /// A selection takes the place of the one before. Behind any other statement that one goes on at its row, unless it
    /// only goes forward.
    bool executeSQL(const QString& szSQL, bool bForwardOnly = false);
    /// Of a selection, -1 when the driver does not know; else those that the statement has changed.
    int numRows() const;
    bool nextRegister();
    int getColumnCount() const;
    QString getColumnName(int nNumCol) const;
    QVariant getColumn(const QString& szNombreCol) const;
    QVariant getColumn(int nNumCol) const;
    bool goBeforeFirstRecord();
    void goAfterLastRecord();
    void close();
    QString getLastError() const { return m_error; }

    // The catalogue, as it was when a table was asked for first
    /// Of the kinds of `QSql::TableType`.
    QStringList tables(int nType = 1) const;
    int fieldCount(const QString& szTablename) const;
    QString fieldName(const QString& szTablename, int nFieldIndex) const;
    QVariant fieldDefaultValue(const QString& szTablename, int nFieldIndex) const;
    bool fieldIsAutoValue(const QString& szTablename, int nFieldIndex) const;
    int fieldLength(const QString& szTablename, int nFieldIndex) const;
    int fieldPrecision(const QString& szTablename, int nFieldIndex) const;
    int fieldType(const QString& szTablename, int nFieldIndex) const;
    QString primaryIndexName(const QString& szTablename) const;
    int primaryIndexFieldCount(const QString& szTablename) const;
    QString primaryIndexFieldName(const QString& szTablename, int nFieldIndex) const;

private:
    bool Falla(const QString& error);
    bool EsSeleccion() const;
    /// Whether a statement opens only files that may be opened.
    bool PuedeEjecutar(const QString& sql) const;
    void LimpiaCacheCatalogo() const;
    const QSqlRecord& GetSqlRecord(const QString& tabla) const;
    const QSqlIndex& GetSqlPrimaryIndex(const QString& tabla) const;

    const QString m_conexion; ///< its name among all connections of the program
    std::unique_ptr<QSqlDatabase> m_base;
    std::unique_ptr<QSqlQuery> m_sentencia;
    QSqlRecord m_columnas;                    ///< of the statement; its values are not used
    mutable QHash<QString, int> m_posiciones; ///< of those that were asked for, as they were written
    bool m_pasada = false;                    ///< behind the last row
    int m_filas = -1;                         ///< of the last statement
    QString m_error;

    QString m_driver, m_nombre, m_opciones, m_servidor;
    int m_puerto = -1;

    mutable std::optional<QString> m_tablaCampos, m_tablaIndice;
    mutable QSqlRecord m_campos;
    mutable QSqlIndex m_indice;
};

void registerZSqlDatabaseClass(QScriptEngine*);
