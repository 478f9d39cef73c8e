#pragma once

#include "core/model/ZCMapCaja.h"

#include <QPointer>
#include <QWidget>

class QAction;
class ZCBankDirModel;
class ZCBankDirTreeWidget;

/// The file bank of a box as a panel: its files are opened, made, imported, renamed, moved and deleted here.
class ZCPanelBanco : public QWidget
{
    Q_OBJECT
public:
    explicit ZCPanelBanco(QWidget* parent = nullptr);

    void SetCaja(ZCMapCaja*);
    /// Selects an item of the box; false when it has none there.
    bool Muestra(const QString& senda);

signals:
    /// A file or folder, also by the program itself.
    void elegido();
    /// A file is to be opened.
    void ficheroActivado(ZCMapCaja* caja, ZCBankFile* fichero);

private:
    QModelIndex GetActual() const;
    /// Where something new goes: the chosen folder, or that of the chosen file.
    QModelIndex GetDestino() const;
    void Nuevo(const char* extension);
    void NuevaCarpeta();
    void ImportaFicheros();
    void ImportaCarpeta();
    void Renombra();
    void Elimina();
    void Elige(const QModelIndex&, bool renombra);
    void Actualiza();
    void Rellena();

    QPointer<ZCMapCaja> m_caja;
    ZCBankDirModel* m_modelo;
    ZCBankDirTreeWidget* m_arbol;
    QList<QAction*> m_queCambian;
    QList<QAction*> m_deUnItem;
};
