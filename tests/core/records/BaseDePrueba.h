/*
 * Declares tables in memory, and records that work on them, for tests that want to watch and steer
 * what happens. BaseDePrueba makes and owns the tables, and both tables and records keep a
 * reference to it, so it has to outlive the records. A test can set `alDisparar` on a table to
 * answer its triggers, or `alBloquear` on the base to act before LockLeer reads. `lecturas` and
 * `escrituras` then tell how often records were read and stored.
 */
#pragma once

#include "TablasDePrueba.h"

#include "core/formula/ZCCalculador.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/records/ZCTablaMemoria.h"

#include <functional>
#include <map>

class BaseDePrueba;

/// A table in memory whose triggers are a function.
class TablaDePrueba : public ZCTablaMemoria
{
public:
    TablaDePrueba(BaseDePrueba& base, const ZCMapObjeto* tabla) : ZCTablaMemoria(tabla), m_base(base) {}

    std::function<bool(const ZCMapObjeto* trigger, ZCRegistro*)> alDisparar;
    // Raised before the storing is tried, so attempts that fail count too.
    int escrituras = 0;

protected:
    bool Almacena(const ZCRegistro& registro) override
    {
        ++escrituras;
        return ZCTablaMemoria::Almacena(registro);
    }
    std::unique_ptr<Disparador> CreaDisparador(unsigned int) override;
    std::unique_ptr<ZCFicha> CreaFicha(const ZCIdentificadorRef& tabla) override;
    ZCTablaRegistros* TablaDe(const ZCIdentificadorRef& tabla) const override;

private:
    BaseDePrueba& m_base;
};

/// A record at work on the tables of a base.
class FichaDePrueba : public ZCFichaEnlaces
{
    Q_OBJECT
public:
    FichaDePrueba(BaseDePrueba& base, const ZCMapObjeto* tabla);

    // Leer and BuscaLeeKey raise it, and so do the locking forms that go through them, whether or
    // not a record is found.
    int lecturas = 0;

    ZCCalculador* NuevoCalculador() override;
    bool Agregar(unsigned int trn) override;
    bool Leer(unsigned int n) override;
    bool LockLeer(unsigned int n, unsigned int) override;
    bool Modificar(unsigned int trn) override;
    bool Eliminar(unsigned int trn) override;
    bool EliminarSinDesactualizar(unsigned int trn) override;
    using ZCFichaEnlaces::LoadCampoObjeto;
    bool LoadCampoObjeto(const ZCIdentificadorPrimario& campo) override;
    bool ExisteEnIndicesClaveUnica(QList<ZCMapObjeto*>& indices) override;
    bool BuscaLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, int posicion) override;
    ZCFichaEnlaces* CrearFicha(const ZCIdentificadorRef& tabla) override;
    zdir BusKeyCual(int posicion, const ZCIdentificadorPrimario& indice, const char* clave,
                    QByteArray* hallada) override;
    bool BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista) override;
    bool BuscaMultiLeeKeyCodigo(const ZCKeyArray& claves, ZCTabladir& halladas, ZCKeyArray& faltan) override;
    bool BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int) override
    {
        // Only an equal key will do. Unlike LockLeer, this does not call `alBloquear`.
        return BuscaLeeKey(indice, clave, clIgual);
    }

    // By identifier, for the tests.
    void Pon(const char* campo, const QString& valor) { SetCampo(PosicionCampo(Id(campo)), valor); }
    QString Texto(const char* ruta);

private:
    TablaDePrueba& Tabla() const;

    BaseDePrueba& m_base;
};

/// All tables of a box, made when they are first asked for.
class BaseDePrueba
{
public:
    TablaDePrueba& Tabla(const ZCMapObjeto* tabla);
    // The new record belongs to the caller. It is null if there is no such table.
    FichaDePrueba* Ficha(const ZCIdentificadorRef& tabla);

    /// Before a record is locked; it may throw.
    std::function<void(const ZCMapObjeto* tabla, zdir n)> alBloquear;

private:
    // Found by the address of the definition, so one table has to be asked for with the same
    // object each time.
    std::map<const ZCMapObjeto*, std::unique_ptr<TablaDePrueba>> m_tablas;
};
