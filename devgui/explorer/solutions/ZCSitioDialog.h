#pragma once

#include <QDialog>
#include <QIcon>

class QCheckBox;
class QComboBox;
class QLabel;
class QLineEdit;
class ZCSitio;

/// The properties of a solution, or those of a new one, which the caller then reads.
class ZCSitioDialog : public QDialog
{
    Q_OBJECT
public:
    explicit ZCSitioDialog(QWidget* parent);

    void SetSolucion(ZCSitio*);
    void SetServidor(const QString&);
    void AddServidores(const QStringList&);
    void SetBuildNumber(unsigned int);
    void SetBuildDateTime(const QDateTime&);
    /// Writes version and shared state into the solution. False when neither has changed.
    bool GetSolucion();

    // Of a new solution
    QString GetNombre() const;
    QString GetVersion() const;
    bool EsLocal() const;
    bool EsCompartida() const;
    QString GetServidor() const;

    /// An existing solution that was not changed ends the dialog as rejected.
    void accept() override;

protected slots:
    void ValidaNombre();
    void localCheck(int);
    void sharedCheck(int) {}

private:
    ZCSitio* m_sitio = nullptr;
    QIcon m_iconoLocal;
    QIcon m_iconoRemoto;
    QLineEdit* m_nombre;
    QLineEdit* m_version;
    QCheckBox* m_local;
    QCheckBox* m_compartida;
    QComboBox* m_servidor;
    QLabel* m_etiquetaImportada;
    QLineEdit* m_importada;
    QLineEdit* m_historia;
    QLineEdit* m_modificada;
};
