#pragma once

#include <QListWidget>

class QToolButton;
class ZCMapCaja;

/// The boxes that a box inherits, and those that it could. Rows keep identifier, name and version, so that a box that
/// is not loaded stays inherited.
class ZCCajaHerenciaTab : public QWidget
{
    Q_OBJECT
public:
    explicit ZCCajaHerenciaTab(QWidget* parent = nullptr);

    void AddHeredada(const QString& id, const QString& nombre, const QString& version);
    void AddHeredable(const ZCMapCaja*);
    void GetHeredadas(QStringList& ids, QStringList& nombres, QStringList& versiones) const;

    QListWidget* m_heredadas;
    QListWidget* m_heredables;

public slots:
    void heredar(QListWidgetItem*);
    void desheredar(QListWidgetItem*);
    void onClickedHeredar();
    void onClickedDesheredar();
    void EnDisableControles();

private:
    enum { Id = Qt::UserRole, Nombre, Version };
    static QListWidgetItem* Fila(const QString& id, const QString& nombre, const QString& version);

    QToolButton* m_quitar;
    QToolButton* m_poner;
};
