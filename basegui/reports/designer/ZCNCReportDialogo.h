#pragma once

#include "basegui/app/ZCDialog.h"
#include "basegui/reports/designer/ZCNCReportDocumento.h"

class QActionGroup;
class QComboBox;
class QMenu;
class QTabWidget;
class QToolBar;
class QToolButton;
class ZCNCReportLienzo;
class ZCNCReportPestana;

/// The window of the designer: a tab for each definition, and the actions for the one that is shown.
class ZCNCReportDialogo : public ZCDialog
{
    Q_OBJECT
public:
    explicit ZCNCReportDialogo(QWidget* padre = nullptr);
    /// An editor that loses the keyboard still tells its change.
    ~ZCNCReportDialogo() override { hide(); }

    void Abre(const QStringList& ficheros);
    /// The one that is shown; null when it was refused.
    ZCNCReportDocumento* GetDocumento() const;
    /// All that have been changed; false when one could not be written, which the user has been told.
    bool Guarda();
    void Previsualiza();

    /// Asks once when there is something to save.
    void reject() override;

private:
    ZCNCReportPestana* GetPestana() const;
    ZCNCReportLienzo* GetLienzo() const;
    void CreaBarra();
    void CreaMenuAlinear();
    QToolButton* CreaBotonMenu(const QString& texto, const QString& ayuda, QMenu*);
    QAction* CreaAccion(const QString& texto, const QKeySequence&, const std::function<void()>&);
    void Actualiza();

    QToolBar* m_barra;
    QTabWidget* m_pestanas;
    QComboBox* m_zoom = nullptr;
    QActionGroup* m_herramientas = nullptr;
    QList<QAction*> m_conSeleccion;
    QList<QAction*> m_conDocumento;
    QList<QAction*> m_alinear; ///< each with how many items it needs
    QList<QAction*> m_delLienzo;
    QAction* m_deshace = nullptr;
    QAction* m_rehace = nullptr;
};
