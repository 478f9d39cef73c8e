#pragma once

#include "core/values/ZCDato.h"

#include <QByteArray>
#include <QList>

#include <memory>
#include <mutex>
#include <string_view>
#include <unordered_map>

class QLibrary;
class ZCIdentificadorPrimario;
class ZCMapObjeto;

/// Many bytes at a time: formulas look names up at each call.
struct HashNombreDll
{
    size_t operator()(const QByteArray& id) const
    {
        return std::hash<std::string_view>()({id.constData(), size_t(id.size())});
    }
};

/// The binding of an outside library that a project declares. It holds a copy of the declaration, and loads the library
/// when something of it is called first. Any thread.
class ZCDllRun
{
public:
    /// Of no library: who derives from it answers the calls.
    ZCDllRun();
    /// What the server of the solution has sent with it comes before what this computer has.
    ZCDllRun(const ZCMapObjeto* libreria, const QString& servidor);
    virtual ~ZCDllRun();

    /// Calls a function with a value for each of its parameters. False when none is declared that takes so many; what
    /// the library itself does not have answers the empty value. What the function writes through a pointer is lost.
    virtual bool RunFuncion(const ZCIdentificadorPrimario&, const ZCDato* argumentos, int n, ZCDato& resultado);
    ZCDato RunFuncion(const ZCIdentificadorPrimario&, const QList<ZCDato>& argumentos);

    /// Null for what the library does not have.
    void (*GetFuncion(const ZCIdentificadorPrimario&))();
    void ResolverAllFunciones();
    /// Loads the library once. That it is not there is told once, too.
    void AseguraLib();

private:
    struct Funcion;

    Funcion* Busca(const ZCIdentificadorPrimario&) const;
    void (*Resuelve(Funcion&))();

    QString m_fichero, m_id, m_servidor;
    std::unordered_map<QByteArray, std::unique_ptr<Funcion>, HashNombreDll> m_funciones;
    std::recursive_mutex m_mutex; ///< for loading alone
    std::unique_ptr<QLibrary> m_libreria;
};
