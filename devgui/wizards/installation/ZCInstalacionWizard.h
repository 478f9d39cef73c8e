#pragma once

#include "basegui/app/ZCComplexWizard.h"

#include <QPixmap>

class ZCInstalacionFinPage;
class ZCInstalacionInfo;
class ZCInstalacionInicioPage;
class ZCInstalacionInstanciasPage;
class ZCInstalacionPermisosFinPage;
class ZCInstalacionRunPage;

/// Guides through the installation of a solution on a server: welcome, data directory, the installation itself, and an
/// end that may ask who can run the application. Whoever derives from it does the work. While that goes on, nothing
/// closes the wizard.
class ZCInstalacionWizard : public ZCComplexWizard
{
    Q_OBJECT
public:
    /// The description outlives the wizard.
    ZCInstalacionWizard(const QString& servidor, const QString& enganche, const ZCInstalacionInfo*, QWidget* parent);
    /// Without pages: these come with `CreatePages`.
    ZCInstalacionWizard(const QString& servidor, const QString& enganche, QWidget* parent);

    void CreatePages();
    /// The directory that was chosen on the server.
    const QString& GetPathDosDir() const;

    /// Runs while its page is shown.
    virtual void RunInstalacion();
    virtual bool NecesitaDirectorioDeDatos() const { return false; }
    /// Whether the end asks who may run the application.
    virtual bool HayInstanciasCreadas() const { return false; }
    virtual void populateListBoxGruposUsuarios() {}

    /// After the installation this ends the wizard as accepted, without what "Finalizar" does.
    void reject() override;

protected:
    /// The end says this instead of a success.
    void SetFallo(const QString& texto) { m_fallo = texto; }
    /// ...and this below either.
    void SetNota(const QString& texto) { m_nota = texto; }
    bool EstaInstalando() const { return m_fase == Instalando; }

    const QString m_servidor;
    const QString m_enganche;
    ZCInstalacionRunPage* m_run = nullptr;
    ZCInstalacionPermisosFinPage* m_permisos = nullptr;

private:
    friend class ZCInstalacionWizardPage;
    friend class ZCInstalacionInicioPage;
    friend class ZCInstalacionInstanciasPage;
    friend class ZCInstalacionRunPage;
    friend class ZCInstalacionFinPage;
    friend class ZCInstalacionPermisosFinPage;

    void Instala();

    const ZCInstalacionInfo* m_info = nullptr;
    QPixmap m_logo;
    QPixmap m_banner;
    QString m_fallo, m_nota;
    enum { Antes, Instalando, Terminada } m_fase = Antes;
    ZCInstalacionInicioPage* m_inicio = nullptr;
    ZCInstalacionInstanciasPage* m_instancias = nullptr;
    ZCInstalacionFinPage* m_fin = nullptr;
};
