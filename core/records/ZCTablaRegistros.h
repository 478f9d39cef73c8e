#pragma once

#include "core/records/ZCBuscador.h"

class ZCFicha;

/// What adding, modifying and deleting a record of a table sets off, wherever the table is stored: triggers, automatic
/// codes, unique keys, the refusal while plural records exist, the updates of masters and the links of plural records
/// to a changed code. A refusal is an error code in the record.
///
/// `trn` is the transaction. The records of other tables are reached as records at work (CreaFicha).
class ZCTablaRegistros : public ZCBuscador
{
public:
    /// The protocol's codes for a refusal.
    enum EError : quint16 {
        tieneHistoricos = 21,
        inexistente = 22,
        codigoYaExiste = 32,
        codigoNoValido = 33,
        keyYaExiste = 34,
        rechazadoPorTrigger = 36
    };

    using ZCBuscador::ZCBuscador;

    /// The record carries its new number then.
    bool AgregarRegistro(unsigned int trn, ZCRegistro*);
    /// Object values that the record does not carry stay as they are stored.
    bool ModificarRegistro(unsigned int trn, ZCRegistro*);
    bool BorrarRegistro(unsigned int trn, ZCRegistro*, bool actualizaMaestros = true);

    /// Whether an index holds the record's key already; those of more than one record count without their number.
    bool ExisteEnIndice(ZCRegistro*, int k) const;
    /// Appends the unique-key indexes that hold the record's key.
    bool ExisteEnIndicesClaveUnica(ZCRegistro*, QList<ZCMapObjeto*>&) const;
    /// The record with the code of the given one, or at a position seen from it.
    zdir BuscaCodigo(ZCRegistro*, EPosicionClave posicion = clIgual) const;
    bool EsCodigoCorrecto(const ZCRegistro&) const;
    bool EsCodigoAutomatico() const;
    bool TieneFichasEnHistoricos(ZCRegistro*);

    /// Enters the keys of all records anew. `avisa` is called after each and stops the work when it answers false.
    void RegeneraIndices(const std::function<bool(zdir n)>& avisa = {});

protected:
    /// Runs the triggers of one operation, for which it is made.
    class Disparador
    {
    public:
        virtual ~Disparador() = default;
        virtual bool Ejecuta(const ZCMapObjeto* trigger, ZCRegistro*) = 0;
    };

    // The steps of the store.
    /// Under a new number, which no record has had before.
    virtual zdir AlmacenaNuevo(ZCRegistro&) = 0;
    virtual bool Almacena(const ZCRegistro&) = 0;
    virtual bool Elimina(zdir n) = 0;
    /// Makes sure that the record has the value of an object field, for the keys that need its text.
    virtual bool CargaObjeto(ZCRegistro&, const ZCIdentificadorPrimario& campo) const = 0;
    virtual std::unique_ptr<Disparador> CreaDisparador(unsigned int trn) = 0;
    /// A new record at work of any table; null when it cannot be reached.
    virtual std::unique_ptr<ZCFicha> CreaFicha(const ZCIdentificadorRef& tabla) = 0;
    /// The next value of the variable that counts the codes of the table; false without one.
    virtual bool SiguienteContador(const ZCIdentificadorRef& variable, ZCDato& valor) = 0;

private:
    struct Operacion;

    bool CodigoDelAlta(ZCRegistro&);
    bool CodigoAutomatico(ZCRegistro&);
    bool CodigoSubmaestro(ZCRegistro&);
    bool HaCambiadoAscendiente(const ZCRegistro&) const;
    bool HayClaveRepetida(ZCRegistro&, const ZCRegistro* almacenado) const;
    void CargaObjetosIndexados(ZCRegistro&) const;
    void PonPrefijos(ZCRegistro&, const ZCRegistro* almacenado) const;
    void CambiaClaves(ZCRegistro* viejo, ZCRegistro* nuevo);

    void ActualizaMaestros(unsigned int trn, ZCRegistro* viejo, ZCRegistro* nuevo);
    bool ActualizaCampos(const ZCMapObjeto* actualizacion, bool deshacer, ZCFicha& ficha, ZCFicha& maestro) const;
    bool CambiaActualizacion(const ZCMapObjeto* actualizacion, const ZCRegistro& viejo, const ZCRegistro& nuevo,
                             bool& otroMaestro) const;
    void ActualizaHistoricos(unsigned int trn, ZCRegistro& viejo, ZCRegistro& nuevo);
};
