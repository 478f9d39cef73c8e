#pragma once

#include "core/records/ZCBuscador.h"

#include <QSet>

#include <map>

class SumasDeMaestro;
class ZCFicha;
enum EMITipoTrigger : int;

/// What adding, modifying and deleting a record of a table sets off, wherever the table is stored: triggers, automatic
/// codes, unique keys, the refusal while plural records exist, the updates of masters, and the links of plural records
/// to a changed code. A refusal is an error code of the protocol in the record: a code that another record has is told
/// from any other unique key; where both are taken, and for a wrong code as well, the key is told. What a master does
/// not take is refused as well, or its sums would be wrong from then on, with the master's error: as by a rule when
/// that is about the master's own keys. The record has been written by then, and whoever owns the table takes back what
/// a refused operation has written.
///
/// `trn` is the transaction: the records of other tables are locked and written in it, and an exception of theirs
/// passes through.
class ZCTablaRegistros : public ZCBuscador
{
public:
    using ZCBuscador::ZCBuscador;

    // The record counts as unmodified after a success, and holds what is stored.
    /// The record has its number then.
    bool AgregarRegistro(unsigned int trn, ZCRegistro*);
    /// Writes what has changed since the record was read; all else stays as it is stored by now. Where a field has been
    /// changed there too, this one wins if the record has been locked ever since, and else the change is refused.
    bool ModificarRegistro(unsigned int trn, ZCRegistro*, bool bloqueado = true);
    bool BorrarRegistro(unsigned int trn, ZCRegistro*, bool actualizaMaestros = true);
    /// For whoever can take a write back, before it begins: what a trigger has written into its own record so far is
    /// stored, and stays.
    static void GuardaLoEscrito();
    /// For the same one, once he has taken it back: triggers at work must not go on with sums that are gone.
    static void TomaLoRepuesto();
    /// The same before somebody follows a link, where it has written a key by which its record is found.
    static void GuardaClavesEscritas();

    /// Whether an index holds the record's key. In an index that takes repeated keys the number does not count.
    bool ExisteEnIndice(ZCRegistro&, int k) const;
    /// Appends the unique-key indexes that hold the record's key.
    bool ExisteEnIndicesClaveUnica(ZCRegistro&, QList<ZCMapObjeto*>& indices) const;
    /// By the code that the record holds.
    zdir BuscaCodigo(ZCRegistro&, EPosicionClave posicion = clIgual) const;
    /// A code is there, and those of its parents.
    bool EsCodigoCorrecto(const ZCRegistro&) const;
    bool EsCodigoAutomatico() const;
    bool TieneFichasEnHistoricos(ZCRegistro&);

    /// Enters all keys anew. `sigue` is asked after each record.
    void RegeneraIndices(const std::function<bool(zdir n)>& sigue = {});
    /// Records that an index of unique keys cannot hold, each with the one that has its key; as many as asked for.
    /// Those that have nothing there are only counted.
    QVector<QPair<zdir, zdir>> BuscaRepetidas(int k, int cuantas, quint32& vacias) const;

protected:
    /// Runs the triggers of one operation, and lives as long as that.
    class Disparador
    {
    public:
        virtual ~Disparador() = default;
        /// The record is the one that the trigger works on. False refuses the operation, before it.
        virtual bool Ejecuta(const ZCMapObjeto* trigger, ZCRegistro*) = 0;
    };

    // What the store provides.
    /// Stores a new record and answers its number, which no record has had before; 0 when it could not.
    virtual zdir AlmacenaNuevo(ZCRegistro&) = 0;
    virtual bool Almacena(const ZCRegistro&) = 0;
    virtual bool Elimina(zdir n) = 0;
    /// Gives the record the stored value of an object field.
    virtual bool CargaObjeto(ZCRegistro&, const ZCIdentificadorPrimario& campo) const = 0;
    /// The key under which a new content is stored, of up to 8 characters. `prefijo` tells its kind.
    virtual QString NuevaClaveContenido(const QString& prefijo) { return prefijo; }
    virtual std::unique_ptr<Disparador> CreaDisparador(unsigned int trn) = 0;
    /// A new record at work of any table; null when the table cannot be reached.
    virtual std::unique_ptr<ZCFicha> CreaFicha(const ZCIdentificadorRef& tabla) = 0;
    /// Another table of the same store; null when there is no getting at it.
    virtual ZCTablaRegistros* TablaDe(const ZCIdentificadorRef& /*tabla*/) const { return nullptr; }
    /// The next value of the variable that counts a table's codes; false when there is none to be had.
    virtual bool SiguienteContador(const ZCIdentificadorRef& variable, ZCDato& valor);
    // Where many write at once, links are looked at. The rest lets everything pass.
    /// Before the record is stored: false, with the error in it, when it must not point to where its new links do.
    virtual bool CompruebaMaestros(ZCRegistro&, bool /*nueva*/) { return true; }
    /// Before the code that the record is stored with is given up: nothing may come back that names it.
    virtual void CompruebaDetalles(ZCRegistro&) {}
    /// No record of a table has a key that begins like this. Throws when somebody may bring one back.
    virtual void CompruebaClaveLibre(const ZCIdentificadorRef& /*tabla*/, const ZCIdentificadorPrimario& /*indice*/,
                                     const QByteArray& /*comienzo*/) const
    {
    }
    /// A record of another table has got its code in the transaction that writes here.
    virtual bool EsDeEstaTransaccion(ZCRegistro&) { return false; }
    /// Records of other tables name the code, which had another owner.
    virtual bool EsCodigoHeredado(ZCRegistro&) const;
    /// Calls `f`, until it answers true, with each index in which records of other tables begin with the code.
    bool
    AlgunIndiceQueNombra(const ZCRegistro&,
                         const std::function<bool(const ZCTablaRegistros&, int k, const QByteArray& codigo)>& f) const;
    /// No code is left, or none below a master.
    virtual void AvisaDesbordado(const QString* maestro) const;

    /// Makes the entries of the indexes those of the new record. Either may be missing.
    void CambiaClaves(const ZCRegistro* viejo, const ZCRegistro* nuevo);
    std::unique_ptr<ZCFicha> CreaFichaDe(ZCRegistro&);

private:
    class Operacion;
    class Traslado;
    /// Of records that are about to be stored together: by index.
    using ClavesNuevas = QSet<QPair<int, QByteArray>>;

    /// Whether a new record can have the code that it holds.
    bool EsCodigoLibre(ZCRegistro& registro) const { return !BuscaCodigo(registro) && !EsCodigoHeredado(registro); }
    bool ResuelveCodigoNuevo(ZCRegistro&);
    bool PonCodigoAutomatico(ZCRegistro&);
    bool PonCodigoSubmaestro(ZCRegistro&);
    /// The first code behind a run of taken ones that begins after the record's own; false, and nothing changed, when
    /// there is none.
    bool PonSiguienteLibre(ZCRegistro&) const;
    bool CambiaAscendiente(const ZCRegistro&) const;
    /// The error when another record holds a unique key that this one has and `antes`, the stored one, has not; else 0.
    /// With `nuevas`, which takes them, also when another one is about to get it.
    quint16 ErrorClaveRepetida(ZCRegistro&, ZCRegistro* antes, ClavesNuevas* nuevas = nullptr) const;
    void PonClavesContenido(ZCRegistro&, const ZCRegistro* almacenado);
    void CargaObjetosIndexados(ZCRegistro&) const;

    void PonEnCurso(ZCRegistro&) const override;
    /// Stores a record with its keys, in place of the one that is there. Its masters know that one until they are told.
    bool Reemplaza(ZCRegistro& viejo, ZCRegistro& nuevo);
    /// Before a record is replaced or deleted: with the contents that are gone then.
    void AnotaEnLibro(const ZCRegistro& almacenado, const ZCRegistro* nuevo);
    /// The totals that somebody has changed while a sum was on its way to them, with both.
    QVector<QPair<int, ZCDato>> SumaTotales(const ZCRegistro&, const ZCRegistro& almacenado) const;

    /// Tells the masters of a record what has become of it since they heard of it last (LibroDeSumas). False, with the
    /// error in `registro`, when one refuses that or a formula fails. With `sigue` the record follows the new code of
    /// another one: where it says something else by that, it has the last word only if it had it before.
    bool ActualizaMaestros(unsigned int trn, zdir n, ZCRegistro& registro, bool sigue = false);
    using SumasPorMaestro = std::map<QPair<const ZCMapObjeto*, zdir>, SumasDeMaestro>;
    /// The same for one update, with what it was and what it is; either may be missing. `escrito` tells that the master
    /// has been written.
    bool ActualizaMaestro(unsigned int trn, const ZCMapObjeto* actualizacion, ZCFicha* quita, ZCFicha* pone, bool sigue,
                          SumasPorMaestro&, bool& escrito, ZCRegistro& registro);
    /// Takes back what a record gave its master, and gives it what it does now. False, and told, when a formula fails:
    /// the master would get a wrong sum.
    bool ActualizaCampos(const ZCMapObjeto* actualizacion, ZCFicha* quita, ZCFicha* pone, bool sigue, ZCFicha& maestro,
                         SumasDeMaestro&, bool& cambiado) const;
    /// Records may be there before the master that they name, or name it by a key of its own, such as a number plate:
    /// those that name the new one add to it, and those that did before by such a key no longer do. Nothing is stored
    /// by that. False, with the error in the record, when a sum is refused.
    bool SumaPorClaves(unsigned int trn, ZCRegistro* antes, ZCRegistro& nuevo);
    bool SumaPorClave(unsigned int trn, const ZCMapObjeto* actualizacion, const QByteArray& clave, bool deshacer,
                      ZCFicha& maestro, SumasDeMaestro&, bool recorre);
    /// The record is deleted, and the next one with its code must not find them. The error of one that stays, or 0.
    quint16 BorraExtensiones(unsigned int trn, ZCRegistro&, bool actualizaMaestros);

    /// On their way out: a trigger that deletes one of them again has nothing to do.
    QVector<zdir> m_borrandose;
};
