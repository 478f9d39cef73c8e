#pragma once

#include "basegui/app/ZCDialog.h"
#include "clientgui/runner/SendasEsquema.h"

class QLabel;
class QListWidget;
class QListWidgetItem;
class ZCEsquemaRunControl;

/// Asks in a diagram where to go from the records at hand: a double click on a table, and if several ways lead there,
/// one of them. After an accepted exec() the records are there to be had, as often as wanted.
class ZCEsquemaRunDlg : public ZCDialog
{
    Q_OBJECT
public:
    ZCEsquemaRunDlg(const ZCMapObjeto* esquema, ZCProcesadorLista* desde, QWidget* padre);

    const SendasEsquema::Senda& GetSenda() const { return m_senda; }
    QString CalculaDescripcionSenda(const SendasEsquema::Senda& senda) const { return m_sendas.Describe(senda); }
    QString CalculaNombreSenda(const SendasEsquema::Senda& senda) const { return m_sendas.GetNombre(senda); }
    /// The records reached, on their way to the object that shows them. The caller's; null without a way.
    ZCProcesadorLista* RunSenda() const;

    ZCEsquemaRunControl* GetControl() const { return m_control; }

public slots:
    void onTablaActivada(ZCMapObjeto* pMOTabla);
    void onSendaActivated(QListWidgetItem* pItem);

private:
    void OfreceSendas(const ZCMapObjeto* hasta);

    SendasEsquema m_sendas;
    QList<SendasEsquema::Senda> m_halladas;
    SendasEsquema::Senda m_senda; ///< the one to follow
    ZCEsquemaRunControl* m_control;
    QLabel* m_pregunta;
    QListWidget* m_lista;
};
