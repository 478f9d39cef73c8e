#pragma once

#include "core/records/ZCRegistro.h"
#include "core/values/ZCObjeto.h"

#include <QImage>
#include <QPointer>
#include <QSet>
#include <QVector>

#include <functional>
#include <map>

class ZCFormula;
class ZCIdentificadorRef;
class ZCKeyArray;

/// The record at work: what forms, lists, processes and scripts hold. It keeps a stored record, the evaluator of its
/// formulas and one master record for each link field, and carries a change to the fields that depend on it. Where
/// records are read and written is the matter of the subclasses.
///
/// Fields go by position; links by the identifier of their field. `trn` is a transaction.
///
///     if (!ficha.LockLeer(n, trn))
///         return false; // somebody else has it, or it is gone
///     const ZCDisenoTabla& diseno = ficha.GetRegistro()->GetDiseno();
///     ficha.SetCampo(diseno.PosicionCampo(ZCIdentificadorPrimario("PRECIO")), ZCDato(ZCDecimal("10.5")));
///     return ficha.Modificar(trn);
class ZCFicha : public ZCObjeto
{
    Q_OBJECT
public:
    /// Without a table.
    ZCFicha();
    /// With a copy of the stored record, and no masters.
    ZCFicha(const ZCFicha&);
    ~ZCFicha() override;

    void CrearRegistro(const ZCMapObjeto* tabla);
    /// Works on somebody else's record. Null goes back to the own one.
    void SetRegistroExterno(ZCRegistro*);
    /// Null without a table.
    ZCRegistro* GetRegistro() const { return m_externo ? m_externo : m_propio.get(); }
    const ZCMapObjeto* GetTabla() const { return GetRegistro() ? GetRegistro()->GetTabla() : nullptr; }
    /// Made when first asked for; it belongs to the record.
    ZCCalculador* GetCalculador();
    void SetCalculador(ZCCalculador*);
    /// Makes the evaluator and hands it over with SetCalculador.
    virtual void CrearCalculador() = 0;

    /// Clears the record and its own masters.
    virtual void Init();
    /// Clears the record and computes the initial contents of its fields.
    virtual void InitContenidos();
    /// Takes the other's stored record with its number; nothing when it is of another table.
    void CopyFrom(const ZCFicha*);
    bool EsTuTabla(const ZCIdentificadorRef&) const;

    // Changes. Each is carried to the fields that depend on it, but for those made while another is being carried.
    void SetCampo(int i, const QString& valor);
    void SetCampo(int i, const ZCDato& valor);
    void SetCampo(int i, const QVariant& valor);
    void SetCampo(int i, const QDateTime& valor);
    void SetCampo(int i, const QImage& valor);
    void SetCampo(int i, int valor) { SetCampo(i, ZCDato(valor)); }
    void SetCampo(int i, const char*) = delete;
    /// When a formula names the picture or the file of `origen` that a field is to have, copies it as it is stored.
    /// False for all else, which the formula has to give.
    bool CopiaContenido(int i, const ZCFormula&, ZCFicha& origen);
    /// Brings up to date what depends on a field that has been written elsewhere.
    void OnChangeCampo(int i);
    void CalculaContenidoIncialCamposDependientes();
    /// On by default.
    void SetPropagaCambios(bool propaga) { m_propaga = propaga; }
    /// What is written meanwhile is carried on once, behind all of it: other fields follow, these stay.
    void CambiaJuntos(const std::function<void()>& escribe);
    /// Off by default: whether a changed parent clears the links below it.
    void SetLimpiaMaestrosDependientes(bool limpia) { m_limpia = limpia; }

    /// It holds its initial content, as that has been computed here; nobody has given it another value.
    bool TieneContenidoInicial(int i) const
    {
        return m_calculadosEn == GetRegistro()->GetDir() && m_calculados.contains(i);
    }
    bool IsEmpty(int i) const;
    /// Since the record was read. A formula has changed when a field that it reads has.
    bool HaCambiado(int i) const;
    /// The stored bytes; of a virtual indirect link the key that it stands for.
    void GetCampoBuffer(int i, QByteArray& bytes);
    /// Through links; no bytes when one of them leads nowhere.
    void GetCampoBuffer(const QString& ruta, QByteArray& bytes);
    void GetCampo_DefaultLocaleFormat(int i, QString& texto);

    // Lengths of keys, 0 without the index.
    virtual int GetKeylen(const ZCIdentificadorPrimario& indice) const;
    virtual int GetKeylen(int k) const;
    virtual int GetKeylenCodigo() const;
    /// The first key of the index "ID", valid until the record's keys are computed again; null without one.
    const char* GetClaveCodigo();

    // Masters. The record keeps one for each link and owns it.
    /// As kept, whatever record it holds; null when the field leads to no table.
    ZCFicha* GetFichaMaestro(const ZCIdentificadorPrimario& campo);
    void InitFichaMaestro(const ZCIdentificadorPrimario& campo);
    /// An outside record takes the place of the master. It is never cleared and nothing is read into it.
    void InitFichaMaestroExterna(const ZCIdentificadorPrimario& campo, ZCFicha* ficha);
    /// Clears the masters that are no longer those of their fields.
    void CheckAllFichasMaestros();
    /// Clears them all, to be read anew: a record that is written changes them.
    void InitAllFichasMaestros();
    bool EsFichaMaestroDelCampo(int i, ZCFicha* maestro);
    /// Writes into the master what the field says of its code.
    void CampoToFichaMaestro(int i);
    /// The key of the code by which a link of kind "Maestro" designates a record of its table; none without one.
    static QByteArray GetClaveDelMaestro(const ZCRegistro&, int i, const ZCDisenoTabla::Puntero& maestro);
    /// Writes what the field says of its master's code into a record of the master's table.
    static void CampoToRegistroMaestro(const ZCRegistro&, int i, ZCRegistro& maestro);
    /// Makes a link of kind "Maestro", and those of its parents, point to the master. Answers these fields.
    static QVector<int> RegistroMaestroToCampo(const ZCRegistro& maestro, int i, ZCRegistro&);
    /// After the record has been stored with another code: those that extend it have got that with it, and what is
    /// being written in them stays.
    void LlevaExtensionesAlCodigo();
    /// Makes the field, and those of its parents, point to the master.
    void FichaMaestroToCampo(int i);
    /// The key that an indirect link stands for; false when it cannot be computed.
    bool CalcularCampoPunteroIndirecto(int i, QByteArray& clave);
    /// Points the field to a copy of the given record; null clears it.
    void SetMaestro(int i, ZCFicha* maestro);
    /// SetMaestro on the first link to the master's table; false when there is none.
    bool InducirMaestro(ZCFicha* maestro);
    /// The master, or a new one with its initial contents, to be filled in by hand.
    ZCFicha* TicarMaestroOrInitContenidosMaestro(const ZCIdentificadorPrimario& campo);

    // Records of extension tables, which share this record's code. Each answers null or false without one.
    ZCIdentificadorPrimario GetIdCampoPunteroParaTablaExtension(const ZCIdentificadorRef& tabla);
    ZCFicha* GetFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla);
    ZCFicha* GetLockFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla, unsigned int trn);
    /// A new record; null when there is one already.
    ZCFicha* AltaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla, unsigned int trn);
    bool BajaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla, unsigned int trn);

    // Values. Formula fields are computed with the evaluator; object fields that hold a text give it, loaded when
    // needed.
    /// As formulas see it: a moment that nobody has filled in is none. `GetCampo` gives the first one of 1970 for it.
    ZCDato GetValorCampo(int i);
    virtual void GetCampo(int i, QString& valor) = 0;
    virtual void GetCampo(int i, QString& valor, const QString& formato) = 0;
    virtual void GetCampo(int i, ZCDecimal& valor) = 0;
    virtual void GetCampo(int i, QDate& valor) = 0;
    virtual void GetCampo(int i, QTime& valor) = 0;
    virtual void GetCampo(int i, QDateTime& valor) = 0;
    virtual void GetCampo(int i, bool& valor) = 0;
    virtual void GetCampo(int i, ZCDato& valor) = 0;
    virtual void GetCampo(int i, QVariant& valor) = 0;
    virtual bool GetCampo(const QString& ruta, ZCDato& valor) = 0;
    virtual bool GetCampo(const QString& ruta, ZCDato& valor, const QString& formato) = 0;

    // Records. A transaction that the store has undone is an exception, and so is a refused lock.
    virtual bool Agregar(unsigned int trn) = 0;
    virtual bool Leer(unsigned int n) = 0;
    virtual bool LockLeer(unsigned int n, unsigned int trn) = 0;
    virtual bool Modificar(unsigned int trn) = 0;
    virtual bool Eliminar(unsigned int trn) = 0;
    /// Leaves the masters as they are.
    virtual bool EliminarSinDesactualizar(unsigned int trn) = 0;
    virtual bool LoadCampoObjeto(const ZCIdentificadorPrimario& campo) = 0;
    /// The record at the end of the path, which holds the value then, and its field.
    virtual ZCFicha* LoadCampoObjeto(const QString& ruta, ZCIdentificadorPrimario& campo) = 0;

    /// Whether the index holds the record's key already.
    virtual bool ExisteEnIndice(int k) = 0;
    /// Appends the unique-key indexes that do.
    virtual bool ExisteEnIndicesClaveUnica(QList<ZCMapObjeto*>& indices) = 0;
    /// By one of the seven positions of EPosicionClave; without a key by one of zeros.
    virtual bool BuscaLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, int posicion) = 0;

    /// Reads the record that a link field designates; null when there is none.
    virtual ZCFicha* TicarMaestro(const ZCIdentificadorPrimario& campo) = 0;
    virtual ZCFicha* TicarMaestro(const ZCIdentificadorPrimario& campo, int posicion) = 0;
    virtual ZCFicha* LockTicarMaestro(const ZCIdentificadorPrimario& campo, unsigned int trn) = 0;
    /// A new record of the table that the field leads to; the caller's.
    virtual ZCFicha* CrearFichaMaestro(const ZCIdentificadorPrimario& campo) = 0;
    /// The records of a plural link, and a new record of their table, which is the caller's.
    virtual ZCFicha* CargarHistorico(const ZCIdentificadorPrimario& plural, ZCTabladir& lista, bool progreso) = 0;

protected:
    /// Drops the evaluator, which is made anew when it is asked for.
    void OlvidaCalculador();
    /// Null without a record or outside the table.
    const ZCDisenoTabla::Campo* BuscaCampo(int i) const;
    int PosicionCampo(const ZCIdentificadorPrimario& id) const;
    /// The record behind the links of a path, which ends in its field; null when one leads nowhere.
    ZCFicha* SigueEnlaces(const QString& ruta, ZCIdentificadorPrimario& campo);
    bool EsMaestroExterno(const ZCIdentificadorPrimario& campo) const;
    /// The master is a new record that is being filled in: nothing may be read into it unasked.
    bool EsMaestroTecleado(const ZCIdentificadorPrimario& campo) const;
    /// It has been stored, or another record has taken its place.
    void OlvidaMaestroTecleado(const ZCIdentificadorPrimario& campo);
    /// The record as it is stored, when it has been given another code since; else null. Until the new one is stored,
    /// what extends the record has the old one.
    std::unique_ptr<ZCRegistro> GetConOtroCodigo() const;

private:
    /// The master of one link.
    struct Maestro
    {
        std::unique_ptr<ZCFicha> propia;
        QPointer<ZCFicha> externa;
        bool tecleada = false;
    };

    void Escribe(int i, const ZCDato& valor);
    /// These fields have been written.
    void Sigue(const QVector<int>& cambiados);
    /// Carries a change of these fields on; their own values stay.
    void Propaga(const QVector<int>& cambiados);
    void Aplica(int i, int efectos);
    void CalculaContenidos(bool todos);
    /// The fields of a link and those of its master that say the same: the parents' codes, then the own one.
    static QVector<QPair<int, int>> CamposDelCodigo(const ZCDisenoTabla&, int i, const ZCDisenoTabla& maestro);

    std::unique_ptr<ZCRegistro> m_propio;
    ZCRegistro* m_externo = nullptr;
    std::unique_ptr<ZCCalculador> m_calculador;
    std::map<ZCIdentificadorPrimario, Maestro> m_maestros;
    bool m_propaga = true;
    bool m_limpia = false;
    bool m_propagando = false; ///< the writes of a running pass start no other
    bool m_calculandoContenidos = false;
    QVector<int>* m_juntos = nullptr; ///< what is carried on together waits here
    /// The fields that hold their initial contents, as they have been computed here, in the record of that number.
    QSet<int> m_calculados;
    zdir m_calculadosEn = 0;
};
