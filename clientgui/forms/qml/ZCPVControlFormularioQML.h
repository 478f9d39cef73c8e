#pragma once

#include "clientgui/forms/BloqueoFicha.h"
#include "clientgui/runner/VistaDelDia.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "core/records/DiaDelComienzo.h"

#include <QMap>

#include <memory>

class PaginaQml;
class TransaccionVista;
class ZCMainSucursalRun;
class ZQmlListModel;
class ZRegister;

/// A form that is a page in QML: one record, or none. The page reads and writes the record by itself, as theRegisterIn,
/// and the lists that its auxiliary models hold; it saves by itself, too, and says when the form may close.
class ZCPVControlFormularioQML : public ZCPVControl, public VistaDeFicha, public VistaQml, public VistaDelDia
{
    Q_OBJECT
public:
    explicit ZCPVControlFormularioQML(QWidget* padre);
    ~ZCPVControlFormularioQML() override;

    bool InitProcesador(ZCProcesador*) override;
    /// Inside another form; `padre` is the processor of that one, or one on the record to be shown.
    bool InitSubFormulario(const ZCMapObjeto* formulario, ZCProcesador* padre);

    // Null, 0 and false without a record.
    ZCMainSucursalRun* GetSucursal() const;
    const ZCMapObjeto* GetMapTabla() const;
    QString GetNombreSingularTablaFicha() const;
    zdir GetDir() const;
    bool HaCambiadoFicha() const override;
    /// Goes to another record; 0 empties it.
    void SetDir(zdir dir) override;
    /// Nobody else may change the record while the form is open, if that or the views around it ask for it.
    bool OpenBloqueoDuro();
    void CloseBloqueoDuro();
    QList<QPointer<ZCFicha>> GetBloqueadas() override;
    void BloqueaOtraVez(const QList<QPointer<ZCFicha>>&) override { m_bloqueo.Sigue(*GetFicha(), {}); }

    Q_INVOKABLE void LoadAuxModel(QString szNameModel);
    // The transaction of the run. Only one at a time. What is not committed counts as not stored again, so that the
    // page may do the same once more.
    Q_INVOKABLE bool beginTrans(QString szTitulo);
    Q_INVOKABLE bool existTrans();
    Q_INVOKABLE bool commitTrans();
    Q_INVOKABLE bool rollbackTrans();
    /// Stays open when what the page has written under the lock cannot be committed. Who drops what the page has left
    /// open in a transaction of its own has cancelled.
    Q_INVOKABLE void closeForm();

    QSize sizeHint() const override;
    ZCProcesador* GetProcesadorInterno() override { return m_procesador; }
    ZCProcesador* GetProcesadorActivo() override { return m_procesador; }
    /// Fills the lists of the page anew. Those that it has filled by itself stay with the record.
    void ResetModel() override;
    void Refrescar() override;
    bool EmpiezaHoy() override;
    void Envejece(bool listas) override { m_listasViejas |= listas; }
    void RefrescarVariableGlobal(const ZCIdentificadorPrimario&) override {}
    /// What the page has written under the lock is committed. All else that was typed or written goes when the user
    /// says so: only the page knows how to store it.
    bool PreguntaSiCierra(RespuestasAlCerrar&) override;
    bool SeEscribe() const override;
    ZCFicha* GetFichaAtPoint(const QPoint&) override { return GetFicha(); }
    QWidget* GetWidgetMain() override;

    // The page stores and deletes, and nobody hears of it: whoever shows the record reads it anew.
    void SetSoloEdicion(bool solo) override { m_soloEdicion = solo; }
    bool EsSoloEdicion() const override { return m_soloEdicion; }
    bool EraNueva() const override { return m_alAbrir && !m_alAbrir->GetDir(); }
    bool SeHaEliminado() const override { return m_teniaFicha && !GetDir(); }
    bool SeHaModificado() const override { return GetDir(); }
    bool TomaAceptadoSinCerrar() override { return false; }
    bool doAltaModificacion() override { return true; }
    void ActivateSubFormulario(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&) override {}
    bool IsActivatedSubFormulario(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&) const override
    {
        return false;
    }
    void SetEnabledSubFormulario(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&, bool) override {}
    bool IsEnabledSubFormulario(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&) const override
    {
        return false;
    }

    bool SetTabladirModeloAuxiliar(const ZCIdentificadorPrimario& modelo, const ZCTabladir&) override;
    void CargaModeloAuxiliar(const QString& modelo) override { LoadAuxModel(modelo); }

signals:
    /// For scripts: the record has been deleted.
    void eliminado();

public slots:
    // A form has no list.
    void onInvertirOrden() override {}
    void onFiltrar() override {}
    void onOrdenar() override {}
    void onQuitar() override {}
    void onModificarCampo() override {}
    void onModificarCampoSi() override {}

private:
    bool InitBasico();
    /// The page works out anew what it shows of the record.
    void PonRegistro();
    void InitAuxModels();
    /// For another record.
    void RehaceListas();
    void Carga(ZQmlListModel&);
    ZCFicha* GetFicha() const;
    /// False when it is not committed, and why has been told.
    bool Confirma(TransaccionVista&);
    /// The same for the page, which counts on all that it has written.
    bool ConfirmaEntera(TransaccionVista&);
    /// The page learns of the record, and what it puts there then is not what somebody types.
    void AvisaDeFicha();
    bool SeHaTecleado() const;
    /// Whoever stores it.
    bool EsOtraQueAlAbrir() const;
    /// A transaction is open that the page has begun.
    bool EstaAMedias();
    /// And something has been written in it.
    bool HayAMedias();
    bool PreguntaSiCancela();
    /// The record is as it is stored.
    void DescartaCambios();
    void AcabaDeCerrar();

    ZCProcesador* m_procesador = nullptr;
    std::unique_ptr<ZRegister> m_registro;
    QMap<QString, ZQmlListModel*> m_modelos; ///< by their names in QML
    zdir m_dirDeListas = 0;                  ///< the record for which they were made
    bool m_listasViejas = false;             ///< the page may have taken out what is stored
    std::unique_ptr<PaginaQml> m_pagina;
    bool m_compartida = false; ///< the record is that of the form around it
    std::unique_ptr<DiarioTransaccion::DeFormulario> m_escrita;
    BloqueoFicha m_bloqueo{*this};
    std::unique_ptr<TransaccionVista> m_dePagina; ///< begun by the page
    unsigned int m_empezada = 0;                  ///< its number then
    bool m_sinConfirmar = false;                  ///< that could not be committed
    std::unique_ptr<ZCRegistro> m_alAbrir;        ///< with what the page itself has put there
    DiaDelComienzo m_dia;                         ///< of that
    QStringList m_ilegiblesAlAbrir;
    bool m_soloEdicion = false;
    bool m_teniaFicha = false;
};
