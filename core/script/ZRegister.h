#pragma once

#include "core/records/ZCTabladir.h"
#include "core/script/LlamadaScript.h"
#include "core/script/ZCZintraObjectForScript.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QMap>
#include <QPointer>
#include <QScriptValue>
#include <QSet>

#include <functional>
#include <map>
#include <memory>

class QScriptEngine;
class ZCFicha;
class ZCIdentificadorRef;
class ZCImagen;
class ZCProcesadorFicha;
class ZCZintraRegisterListObjectForScript;
class ZCZintraRootObjectForScript;

/// A record in the hands of a script: its fields, reading and writing it, and the records that belong to it. It works
/// through a record processor, which a script gets by naming a table, and the run by giving one.
///
/// Writing needs the transaction of the run. When the server ends that one, the script ends with it.
class ZRegister : public ZCZintraObjectForScript
{
    Q_OBJECT
public:
    enum RegError : int {
        ErrorNone,
        ErrorUnknown,
        ErrorTransUnknown,
        ErrorAddReg,
        ErrorDeleteReg,
        ErrorModifyReg,
        ErrorRead,
        ErrorReadLocking,
        ErrorNullDir,
        ErrorIndexOutOfRange,
        ErrorRegNotInit,
        ErrorCount
    };
    Q_ENUM(RegError)
    /// The positions of a key, as records search them.
    enum SearchMode : int {
        SearchThis,
        SearchNext,
        SearchPrev,
        SearchThisOrNext,
        SearchThisOrPrev,
        SearchFirst,
        SearchLast
    };
    Q_ENUM(SearchMode)

    /// Without a table.
    explicit ZRegister(ZCZintraRootObjectForScript* raiz);
    /// The processor stays the caller's, unless SetPropietario hands it over.
    explicit ZRegister(ZCProcesadorFicha* procesador);
    ~ZRegister() override;

    /// The class, to the scripts of an engine.
    static void registra(QScriptEngine*);

    ZCCalculador* GetCalculador() const override;
    ZCProcesadorFicha* GetProcesador() const { return m_procesador; }
    void SetPropietario(bool propietario) { m_bPropietario = propietario; }
    /// The number of the record; 0 when it is not stored.
    zdir GetDir() const;
    void SetError(RegError error) { m_error = error; }

    /// A new record of that table; true when there is one. A record given by the run keeps its table.
    bool InitTable(const ZCIdentificadorRef& tabla);
    /// They are read anew.
    void OlvidaMaestros();
    /// False when another one holds it; the end of the transaction passes on.
    bool LockLeer(zdir n, unsigned int trn);
    /// Drops the list of the last loadPlurals.
    void LimpiarNavegante();
    /// Tells what a page in QML has written that its field cannot hold, if there is any. It is not in the record, and
    /// nothing is stored until something else is written there.
    bool DiIlegible();
    /// The record has been read anew, and nothing is left of that.
    void OlvidaIlegibles() { m_ilegibles.clear(); }
    QStringList GetIlegibles() const { return m_dirIlegibles == GetDir() ? m_ilegibles.values() : QStringList(); }
    /// The master of a link field, as it is kept; null when the field is no link. It belongs to this record.
    ZRegister* GetRegisterMaestro(const ZCIdentificadorPrimario& campo);

public slots:
    bool setTable(const QString& szIdRefTable, bool bInitContenidos = true);
    bool copyFrom(ZRegister* pRegister);
    bool exist() const { return GetDir() != 0; }
    bool isModified();

    void setField(const QString& szIDPrimarioCampo, const QString& szValor) { Escribe(szIDPrimarioCampo, szValor); }
    void setField(const QString& szIDPrimarioCampo, double dValor)
    {
        Escribe(szIDPrimarioCampo, NumeroDeScript(dValor));
    }
    void setField(const QString& szIDPrimarioCampo, int nValor) { Escribe(szIDPrimarioCampo, nValor); }
    void setField(const QString& szIDPrimarioCampo, bool bValor) { Escribe(szIDPrimarioCampo, bValor); }
    void setField(const QString& szIDPrimarioCampo, const QDateTime& dtValor) { Escribe(szIDPrimarioCampo, dtValor); }
    void setField(const QString& szIDPrimarioCampo, const QDate& dValor) { Escribe(szIDPrimarioCampo, dValor); }
    void setField(const QString& szIDPrimarioCampo, const QTime& tValor) { Escribe(szIDPrimarioCampo, tValor); }
    void setField(const QString& szIDPrimarioCampo, void*) { Escribe(szIDPrimarioCampo, QString()); } ///< null
    void setField(int nCampo, const QString& szValor) { Escribe(nCampo, szValor); }
    void setField(int nCampo, double dValor) { Escribe(nCampo, NumeroDeScript(dValor)); }
    void setField(int nCampo, int nValor) { Escribe(nCampo, nValor); }
    void setField(int nCampo, bool bValor) { Escribe(nCampo, bValor); }
    void setField(int nCampo, const QDateTime& dtValor) { Escribe(nCampo, dtValor); }
    void setField(int nCampo, const QDate& dValor) { Escribe(nCampo, dValor); }
    void setField(int nCampo, const QTime& tValor) { Escribe(nCampo, tValor); }
    void setField(int nCampo, void*) { Escribe(nCampo, QString()); } ///< null

    // Object fields.
    /// Also of masters. The picture is a new one, which belongs to the script; null when the field has no value.
    QScriptValue fieldToImage(const QString& szIDPrimarioCampo);
    void setFieldImage(const QString& szIDPrimarioCampo, ZCImagen* pImage);
    void setFieldImage(int nCampo, ZCImagen* pImage);
    QByteArray fieldToByteArray(const QString& szIDPrimarioCampo);
    void setFieldByteArray(const QString& szIDPrimarioCampo, const QByteArray& baBuffer);
    void setFieldByteArray(int nCampo, const QByteArray& baBuffer);

    bool readRegister(const QString& szIDPrimarioIndice, const QVariantList& avKeyPartsResol, int nCual);
    bool readNextRegister(const QString& szIDPrimarioIndice);
    bool readPrevRegister(const QString& szIDPrimarioIndice);
    bool readFirstRegister(const QString& szIDPrimarioIndice);
    bool readLastRegister(const QString& szIDPrimarioIndice);
    bool isOK() const { return m_error == ErrorNone; }
    int errorNumber();
    QString errorMessage();

    bool addRegister();
    bool modifyRegister();
    bool deleteRegister();
    /// Leaves what the record has added to its masters.
    bool deleteRegisterWhithoutDeupdating();

    // What belongs to the record. It owns what it hands over.
    ZRegister* readMaster(const QString& szIDPrimarioCampo);
    ZRegister* readLockingMaster(const QString& szIDPrimarioCampo);
    ZCZintraRegisterListObjectForScript* loadPlurals(const QString& szIDPrimarioHistorico);
    ZRegister* addRegisterExtension(const QString& szIdRefExtTable);
    bool deleteRegisterExtension(const QString& szIdRefExtTable);
    ZRegister* readRegisterExtension(const QString& szIdRefExtTable);
    ZRegister* readLockingRegisterExtension(const QString& szIdRefExtTable);
    /// Over this record. What hinders the run is told to the user.
    bool runProcess(const QString& szIDProceso);

protected:
    std::exception_ptr& Aparcada() override;

private:
    /// Does something with the record; the neutral value without one.
    template<class F>
    auto ConFicha(F f) -> decltype(f(std::declval<ZCFicha&>()));
    unsigned int GetTransaccion() const;
    int Posicion(const QString& campo) const;
    void Suelta();
    void SueltaRelacionadas();

    void Escribe(int campo, const ZCDato& valor);
    void Escribe(const QString& campo, const ZCDato& valor) { Escribe(Posicion(campo), valor); }
    bool Busca(const QString& indice, const QVariantList* valores, int cual);
    void EstrenaNoHallada(ZCFicha&);
    bool Opera(bool (ZCFicha::*operacion)(unsigned int trn), RegError error);
    bool Guarda(bool (ZCFicha::*operacion)(unsigned int trn), RegError error);
    template<class F>
    ZRegister* Extension(const QString& tabla, F lee);
    /// As LeeSiEstaLibre. A page in QML hears why there is nothing.
    template<class F>
    auto BloqueaSiEstaLibre(ZCFicha& ficha, F lee) -> decltype(lee());
    /// The master of a link field with what has been read for it.
    ZRegister* Entrega(const ZCIdentificadorPrimario& campo, const ZCFicha* leida);

    QPointer<ZCZintraRootObjectForScript> m_raiz;
    ZCProcesadorFicha* m_procesador = nullptr;
    bool m_bPropietario;
    int m_error = ErrorNone;
    std::function<void()> m_alEscribir; ///< told when the record has been written
    QMap<int, QString> m_ilegibles;     ///< the reason for each field
    zdir m_dirIlegibles = 0;            ///< of this record
    bool m_conContenidos = false;       ///< new records have their initial ones
    struct NoHallada
    {
        QByteArray dejada;  ///< the record as this object has left it
        QSet<int> escritos; ///< fields
    } m_noHallada;          ///< since a search in vain
    std::unique_ptr<ZCZintraRegisterListObjectForScript> m_plural;
    std::map<ZCIdentificadorPrimario, std::unique_ptr<ZRegister>> m_mapMaestros;
};
