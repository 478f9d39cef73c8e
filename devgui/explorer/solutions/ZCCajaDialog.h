#pragma once

#include "core/model/ZCMapCaja.h"

#include <QDialog>
#include <QImage>

class QTabWidget;
class QTextEdit;
class ZCCajaColoresTab;
class ZCCajaFontsTab;
class ZCCajaGeneralTab;
class ZCCajaHerenciaTab;
class ZCCajaIdiomasTab;

/// The properties of a box, or those of a new one. The box changes only when its caller hands it to `GetInfoCaja` after
/// the dialog was accepted, and then only where somebody has changed something.
class ZCCajaDialog : public QDialog
{
    Q_OBJECT
public:
    /// For a new box.
    ZCCajaDialog(const ZCSitio*, ZCMapCaja::ECajaTipo, QWidget* parent);
    ZCCajaDialog(const ZCMapCaja*, QWidget* parent);

    /// The box is locked by now.
    void GetInfoCaja(ZCMapCaja*);
    void SetBuildNumber(unsigned int);
    void SetBuildDateTime(const QDateTime&);
    bool EsPasswordConfirmada() const;
    bool HaCambiado() const;

    /// Obtains the lock when something was changed. Refused, or with a name that is there twice, it stays open.
    void accept() override;

private:
    /// What the widgets hold.
    struct Info
    {
        QString nombre, version, alias, comentarios, password;
        QImage icono32, icono64;
        QStringList heredadas, nombresHeredadas, versionesHeredadas;
        QList<QPair<QString, QPalette>> paletas;
        QList<QPair<QString, QFont>> fuentes;
        QList<QLocale> idiomas;
    };
    Info Lee() const;
    QString GetNombreDoble() const;

    void ConstruyeControles();
    void SetSitio(const ZCSitio*);
    void SetTipoCaja(ZCMapCaja::ECajaTipo);
    void LlenaAllCajasHeredables();
    void SetIdiomasDefault();
    void SetInfoCaja(const ZCMapCaja*);
    void SetHerencia();
    void SetIdiomas();

    const QPointer<ZCMapCaja> m_caja; ///< null for a new one
    ZCMapCaja::ECajaTipo m_tipo = ZCMapCaja::cajaDatos;
    QTabWidget* m_pestanas = nullptr;
    ZCCajaGeneralTab* m_general = nullptr;
    ZCCajaHerenciaTab* m_herencia = nullptr;
    ZCCajaColoresTab* m_colores = nullptr;
    ZCCajaFontsTab* m_fuentes = nullptr;
    ZCCajaIdiomasTab* m_idiomas = nullptr;
    QTextEdit* m_comentarios = nullptr;
    Info m_antes;
};
