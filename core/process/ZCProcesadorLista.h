#pragma once

#include "core/process/ZCProcesador.h"

class ZCClavesOrden;
class ZCKeyArray;
class ZCProgressModalDialog;
struct ZCDisenoParte;

/// Runs what works on a list of records of one table, and does with such lists what processes, scripts and views ask.
///
/// It can work through another list processor: then everybody in that chain has the list, position and mark of the
/// outermost one (GetListaExterna). Positions count from 0. Records that cannot be read are passed over.
class ZCProcesadorLista : public ZCProcesador
{
    Q_OBJECT
public:
    ZCProcesadorLista() : ZCProcesador(odLista) {}
    /// Without the list.
    ZCProcesadorLista(const ZCProcesadorLista& otro) : ZCProcesador(otro) {}
    ~ZCProcesadorLista() override;

    void SetProcesadorExterno(ZCProcesadorLista*);
    ZCProcesadorLista* GetProcesadorExterno() const { return m_externo; }
    ZCProcesadorLista* GetListaExterna();
    const ZCProcesadorLista* GetListaExterna() const;
    void registrarHijo(ZCProcesadorLista*);
    void desRegistrarHijo(ZCProcesadorLista*);
    const QList<ZCProcesadorLista*>& GetHijos() const { return m_listHijos; }

    const ZCTabladir& GetTabladir() const { return GetListaExterna()->m_tabladir; }
    /// Of the selected record; -1 without one.
    int GetPosicion() const { return GetListaExterna()->m_posicion; }
    /// Selects the record that stands there; a position outside the list selects nothing.
    void SetPosicion(int posicion);
    /// Selects the place itself, whoever comes to stand there: so runs work a list off.
    void SetLugar(int posicion);
    /// 0 without a selected record.
    zdir GetDirSeleccionado() const;
    /// An operation has changed the list, or tried to.
    bool IsListaModificada() const { return GetListaExterna()->m_bModificada; }
    void SetListaModificada(bool modificada = true) { GetListaExterna()->m_bModificada = modificada; }
    /// Of the evaluator; null without one.
    const ZCMapObjeto* GetTabla() const;

    // These select nothing.
    void SetTabladir(const ZCTabladir&);
    void ClearTabladir() { SetTabladir(ZCTabladir()); }
    ZCTabladir CapturaTabladir();
    // These leave the position as it is: lists are worked off so.
    /// -1 when the number is there already.
    int AddDir(zdir n);
    void RemoveDirAt(unsigned int pos, unsigned int cuantos);
    void SetDirAt(unsigned int pos, zdir n);
    void Recortar(unsigned int pos, unsigned int cuantos);
    /// Keeps the first n and answers the others.
    ZCTabladir Partir(unsigned int n);

    // With all that follow the selected record stays selected, wherever it goes; one that leaves the list leaves none.
    // A selected place stays as it is.
    void Recoloca(const std::function<void(ZCTabladir&)>&);
    void InvertirOrden();
    unsigned int Cruzar(const ZCTabladir&);
    unsigned int Anadir(const ZCTabladir&, bool comunesDelante);
    /// Adds what is missing, in its order.
    void AnadirDetras(const ZCTabladir&);
    unsigned int Quitar(const ZCTabladir&);

    // `dialogo` shows the progress; when it is cancelled the answer is false and the list as before.
    /// Keeps the records for which the formula is not 0.
    bool Filtrar(const ZCFormula&, bool dialogo, QWidget* padre);
    /// Ascending, names as people look for them (MenorEnOrden) and codes as they are stored; equal records keep their
    /// order.
    bool Ordenar(const QStringList& campos, bool dialogo, QWidget* padre);
    bool Ordenar(const QString& campo, bool dialogo, QWidget* padre);
    bool Ordenar(const ZCFormula&, bool dialogo, QWidget* padre);
    /// One list for each value, in the order of the sorted list.
    void MultiPartir(const ZCIdentificadorPrimario& campo, QList<ZCTabladir>& listas, QList<ZCDato>& valores);
    void MultiPartir(const QString& campo, QList<ZCTabladir>& listas, QList<ZCDato>& valores);
    /// The records whose value another one has, equal values together.
    void CamposDuplicados(const ZCIdentificadorPrimario& campo, ZCTabladir& duplicados);

    /// What others have changed meanwhile is read anew. Within a run only the first walk through a list asks for it: on
    /// a slow line each would wait.
    void TomaLoDeAhora();

    bool EsTuTablaOrigen(const ZCIdentificadorRef&) const override;
    bool EjecutarInstruccion(const ZCMapObjeto*) override;
    void NotificacionRefresco(const ZCTabladir&) override;

    // One field of all records, or of those for which the formula is not 0.
    virtual void AllFichasModificarCampo(const ZCIdentificadorPrimario& /*campo*/, const ZCDato&) {}
    virtual void AllFichasModificarCampoSi(const ZCFormula&, const ZCIdentificadorPrimario& /*campo*/, const ZCDato&) {}
    virtual ZCProcesadorFicha* CrearProcesadorFichaMismaTabla() = 0;
    virtual ZCProcesadorFicha* CrearSubProcesadorFichaMismaTabla() = 0;
    virtual ZCProcesadorLista* CrearSubProcesadorListaMismaTabla() = 0;
    /// Fetches records from a position on in one go; the position after the last.
    virtual unsigned int OptimizaLecturas(unsigned int /*desde*/) { return 0; }

    // The record that was read last.
    virtual bool LeerFicha(zdir n) = 0;
    virtual bool IsEmptyCampo(int campo) = 0;
    virtual void GetCampo(int campo, ZCDato&) = 0;
    virtual void GetCampo(int campo, QVariant&) = 0;
    virtual void GetCampo(const QString& ruta, ZCDato&) = 0;
    virtual void GetCampoBuffer(int campo, QByteArray&) = 0;
    virtual void GetCampoBuffer(const QString& ruta, QByteArray&) = 0;

    // New lists, the caller's; null when there is none to be had.
    /// Each master to which a link field of the records leads, once.
    virtual ZCProcesadorLista* CargarMaestros(const ZCIdentificadorPrimario& campo, bool progreso);
    /// The plural records of all records, of one position, and of the record read last.
    virtual ZCProcesadorLista* CargarHistoricoTodos(const ZCIdentificadorPrimario& /*plural*/, bool, bool /*progreso*/)
    {
        return nullptr;
    }
    virtual ZCProcesadorLista* CargarHistorico(unsigned int pos, const ZCIdentificadorPrimario& plural, bool);
    virtual std::unique_ptr<ZCTabladir> CargarHistoricoTabladirOnly(unsigned int pos,
                                                                    const ZCIdentificadorPrimario& plural, bool);
    virtual ZCProcesadorLista* CargarMaestrosPrivada(const ZCIdentificadorPrimario& /*campo*/, const ZCKeyArray&)
    {
        return nullptr;
    }
    virtual ZCProcesadorLista* CargarHistoricoFichaActual(const ZCIdentificadorPrimario& /*plural*/, bool)
    {
        return nullptr;
    }
    virtual std::unique_ptr<ZCTabladir> CargarHistoricoFichaActualTabladirOnly(const ZCIdentificadorPrimario&, bool)
    {
        return nullptr;
    }

protected:
    std::function<void()> GuardaOrigen() override;

private:
    /// While it lives, the reader thread of an outermost list rests.
    class Pausa
    {
    public:
        explicit Pausa(ZCProcesadorLista& lista) : m_lista(lista) { m_lista.StopThreadLectorFichas(); }
        Pausa(const Pausa&) = delete;
        Pausa& operator=(const Pausa&) = delete;
        ~Pausa() { m_lista.StartThreadLectorFichas(); }

    private:
        ZCProcesadorLista& m_lista;
    };
    /// Stands around a change of such a list.
    class Cambio
    {
    public:
        /// `reinicia` lets the reader begin anew.
        explicit Cambio(ZCProcesadorLista& lista, bool reinicia = true)
            : m_pausa(lista), m_lista(lista), m_reinicia(reinicia)
        {
            m_lista.m_bModificada = true;
        }
        ~Cambio()
        {
            if (m_reinicia)
                m_lista.ResetThreadLectorFichas();
        }

    protected:
        const Pausa m_pausa;
        ZCProcesadorLista& m_lista;
        bool m_reinicia;
    };
    /// The same for one that gives the records other places.
    class Recolocacion : public Cambio
    {
    public:
        explicit Recolocacion(ZCProcesadorLista& lista, bool reinicia = true)
            : Cambio(lista, reinicia), m_seleccionada(lista.GetDirSeleccionado())
        {
        }
        ~Recolocacion()
        {
            if (!m_lista.m_esLugar)
                m_lista.m_posicion = m_lista.m_tabladir.LocalizarDir(m_seleccionada);
        }

    private:
        const zdir m_seleccionada;
    };

    /// Reads record after record. `f` gets position and number and ends the walk with false, as a cancelled dialog
    /// does; the answer tells whether it came to the end.
    bool Recorre(ZCProgressModalDialog*, const std::function<bool(unsigned int pos, zdir n)>& f);
    std::unique_ptr<ZCProgressModalDialog> CreaDialogo(bool dialogo, const QString& texto, QWidget* padre) const;
    /// Computes a formula for the record read last; false when it is wrong.
    bool Calcula(const ZCFormula&, ZCDato&);
    QVector<ZCDisenoParte> PartesOrden(const QStringList& campos) const;
    void EscribeClave(const QVector<ZCDisenoParte>&, ZCClavesOrden&);
    /// The records of each value, in the order in which the values come first.
    void Agrupa(const QStringList& caminos, QList<ZCTabladir>& listas, QList<ZCDato>& valores);

    ZCTabladir m_tabladir;
    int m_posicion = -1;
    bool m_esLugar = false; ///< the position, and not the record there, is selected
    bool m_bModificada = false;
    ZCProcesadorLista* m_externo = nullptr;
    QList<ZCProcesadorLista*> m_listHijos;
};
