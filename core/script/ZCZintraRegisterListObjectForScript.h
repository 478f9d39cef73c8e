#pragma once

#include "core/records/ZCTabladir.h"
#include "core/values/ZCDato.h"

#include <QObject>
#include <QPointer>
#include <QScriptable>
#include <QStringList>
#include <QVariantList>

#include <exception>
#include <memory>

class QDataStream;
class QScriptEngine;
class ZCIdentificadorRef;
class ZCInfoTableObjectForScript;
class ZCMapObjeto;
class ZCProcesador;
class ZCProcesadorLista;
class ZCZintraRootObjectForScript;
class ZRegister;

/// A list of records of one table in the hands of a script, which knows the class as ZRegisterList. It works through a
/// list processor, which a script gets by naming a table, and the run by giving one. Positions count from 0.
class ZCZintraRegisterListObjectForScript : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    /// Without a table.
    explicit ZCZintraRegisterListObjectForScript(ZCZintraRootObjectForScript* raiz);
    /// The processor stays the caller's, unless SetPropietario hands it over.
    explicit ZCZintraRegisterListObjectForScript(ZCProcesadorLista* procesador);
    ~ZCZintraRegisterListObjectForScript() override;
    /// On a processor of its own, which may be null, below another one.
    static ZCZintraRegisterListObjectForScript* Hija(ZCProcesadorLista* procesador, ZCProcesador* padre);

    /// The class, to the scripts of an engine.
    static void registra(QScriptEngine*);

    ZCProcesadorLista* GetProcesador() const { return m_procesador; }
    void SetPropietario(bool propietario) { m_bPropietario = propietario; }

    /// A new list of that table; true when there is one. A list given by the run keeps its table.
    bool setTable(const ZCIdentificadorRef& tabla);
    /// Drops the list of the last loadPlurals or loadMasters.
    void LimpiarNavegante();

public slots:
    QString title() const { return m_szTitulo; }
    void setTitle(const QString& szTitulo) { m_szTitulo = szTitulo; }
    bool setTable(const QString& szIdRefTable);
    ZCInfoTableObjectForScript* tableInfo();

    // The list with its title and its table.
    bool loadFromFile(const QString& szPathFile);
    bool saveToFile(const QString& szPathFile);
    bool loadFromData(const QByteArray& baBuffer);
    QByteArray saveToData();
    /// The records whose keys begin with the values.
    bool load(const QString& szIDPrimarioIndice, const QVariantList& avKeyPartsResol);

    int size();
    int listSize() { return size(); }
    int pos();
    int listPos() { return pos(); }
    int currentPage() { return 0; }
    int lastPage() { return 0; }
    void clear();
    void invert();
    void sort(const QString& szIdCompuestoCampo);
    void sort(const QStringList& aszIdCompuestoCampo);

    // Of the same table, or nothing happens. No number comes twice.
    void append(ZRegister* pZR);
    void append(ZCZintraRegisterListObjectForScript* pZRL);
    void append(void*) {} ///< null
    void cross(ZCZintraRegisterListObjectForScript* pZRL);
    void remove(ZRegister* pZR);
    void remove(ZCZintraRegisterListObjectForScript* pZRL);
    void remove(void*) {} ///< null
    void removeAt(int nIndex);

    // Always the same record, which says whether it could be read.
    ZRegister* readAt(int nIndex);
    ZRegister* readLockingAt(int nIndex);
    /// A list for each value of the field, titled with it. They belong to this list.
    QList<ZCZintraRegisterListObjectForScript*> multiSplit(const QString& szIdCompuestoCampo);

    // Local variables and session of the run.
    QString varToString(const QString& szID) { return Variable(szID).GetTextoConSiglo(); }
    double varToDouble(const QString& szID) { return Variable(szID).GetValor().toDouble(); }
    qlonglong varToInt(const QString& szID) { return Variable(szID).GetValor().toInt64(); }
    QDateTime varToDateTime(const QString& szID) { return Variable(szID).GetTiempo(); }
    QDate varToDate(const QString& szID) { return Variable(szID).GetFecha(); }
    QTime varToTime(const QString& szID) { return Variable(szID).GetHora(); }
    QString userName() { return Sistema(4).GetTexto(); }
    QString clientCachePath() { return Sistema(5).GetTexto(); }
    bool isAdministrator() { return Sistema(6).GetValor().toInt32(); }

    // Of all records of the list. It owns what it hands over, until the next one.
    ZCZintraRegisterListObjectForScript* loadPlurals(const QString& szIDPrimarioHistorico);
    ZCZintraRegisterListObjectForScript* loadMasters(const QString& szIDPrimarioCampo);
    /// Over the selected record or the whole list, as the process wants. What hinders the run is told to the user.
    bool runProcess(const QString& szIDProceso);

private:
    /// Does something with the list; the neutral value without one.
    template<class F>
    auto ConLista(F f) -> decltype(f(std::declval<ZCProcesadorLista&>()));
    const ZCMapObjeto* GetTabla() const;
    /// Both are there, and of one table.
    template<class T>
    bool MismaTabla(const T* otro) const;
    void Suelta();

    bool Lee(QDataStream&);
    void Escribe(QDataStream&);
    ZRegister* LeeFicha(int pos, bool bloquea);
    ZCZintraRegisterListObjectForScript* Navega(ZCProcesadorLista* lista, const ZCIdentificadorRef& tabla);
    ZCDato Variable(const QString& id);
    ZCDato Sistema(int n);

    QString m_szTitulo;
    QPointer<ZCZintraRootObjectForScript> m_raiz;
    ZCProcesadorLista* m_procesador = nullptr;
    bool m_bPropietario;
    std::unique_ptr<ZRegister> m_ficha;
    std::unique_ptr<ZCZintraRegisterListObjectForScript> m_navegante;
    std::exception_ptr m_excepcionScript;
};
